import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: '仓位已平仓',
  estimatedPnl: '预估盈亏',
  failed: '无法平仓。',
  limitPlacedToast: '只减仓限价单已下单',
  minNotional: '部分平仓的名义价值至少为 10 USDC。',
  reducedToast: '仓位已减少 {{pct}}%',
  title: '平仓',
  invalidAmount: '请输入有效数量。',
  invalidPrice: '请输入有效价格。',
  marketPrice: '市价',
  positionAmount: '仓位数量',
  price: '价格',
} satisfies LanguageTables['qel']['close'];
