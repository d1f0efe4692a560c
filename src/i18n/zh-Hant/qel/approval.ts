import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: '授權交易',
  body: '在 {{wallet}} 中進行兩次一次性簽名，即可讓 Vorlo 交易該帳戶。此處的授權都無法提領。',
  agentLine: '本裝置的交易密鑰——僅可交易，無法轉出資金。',
  feeLine: 'Vorlo 手續費上限，每筆交易最多 {{pct}}%。',
  cta: '在 {{wallet}} 中授權',
  working: '正在等待 {{wallet}}…',
  pending: '尚未授權——請查看您的錢包 App 並重試。',
  noSession: '請先重新連接您的錢包。',
  feeNotApproved: '您的交易密鑰已授權，但手續費授權未完成。請再次點按以簽名。',
  yourWallet: '您的錢包',
} satisfies LanguageTables['qel']['approval'];
