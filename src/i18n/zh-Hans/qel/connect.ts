import type { LanguageTables } from '../../languageTables';

export const connect = {
  title: '连接您的钱包',
  subtitle: '使用您已有的 Hyperliquid 账户交易。密钥由钱包应用保管；Vorlo 只请求它签名。',
  approveIn: '请在 {{wallet}} 中批准连接，然后签署登录消息。',
  approveAgainIn: '请在 {{wallet}} 中批准连接。',
  cancelled: '{{wallet}} 未批准连接。',
  noAccount: '钱包未返回账户。',
  footnote: '仅支持标准 Hyperliquid 账户。无法连接多签账户、子账户和金库。',
} satisfies LanguageTables['qel']['connect'];
