import type { LanguageTables } from '../../languageTables';

export const transfer = {
  title: '划转',
  perp: '永续',
  invalidAmount: '请输入有效金额。',
  confirming: '确认中…',
  failed: '划转失败。',
  movedToPerp: '已将 {{amount}} USDC 划转到永续账户。',
  movedToSpot: '已将 {{amount}} USDC 划转到现货账户。',
  close: '关闭',
  from: '从',
  to: '到',
  spot: '现货',
  coin: '币种',
  amount: '金额',
  max: '最大',
  available: '可用',
  confirm: '确认',
} satisfies LanguageTables['qel']['transfer'];
