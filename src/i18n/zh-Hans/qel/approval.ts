import type { LanguageTables } from '../../languageTables';

export const approval = {
  title: '授权交易',
  body: '在 {{wallet}} 中进行两次一次性签名，即可让 Vorlo 交易该账户。此处的授权都无法提现。',
  agentLine: '本设备的交易密钥——仅可交易，无法转出资金。',
  feeLine: 'Vorlo 手续费上限，每笔交易最多 {{pct}}%。',
  cta: '在 {{wallet}} 中授权',
  working: '正在等待 {{wallet}}…',
  pending: '尚未授权——请查看您的钱包应用并重试。',
  noSession: '请先重新连接您的钱包。',
  feeNotApproved: '您的交易密钥已授权，但手续费授权未完成。请再次点击以签名。',
  yourWallet: '您的钱包',
} satisfies LanguageTables['qel']['approval'];
