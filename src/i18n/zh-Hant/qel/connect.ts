import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: '連接您的錢包',
  subtitle: '使用您已有的 Hyperliquid 帳戶交易。密鑰由錢包 App 保管；Vorlo 只請求它簽名。',
  approveIn: '請在 {{wallet}} 中批准連接，然後簽署登入訊息。',
  approveAgainIn: '請在 {{wallet}} 中批准連接。',
  cancelled: '{{wallet}} 未批准連接。',
  noAccount: '錢包未返回帳戶。',
  footnote: '僅支援標準 Hyperliquid 帳戶。無法連接多簽帳戶、子帳戶和金庫。',
} satisfies LanguageTables['qel']['connect'];
