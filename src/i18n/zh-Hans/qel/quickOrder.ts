import type { LanguageTables } from '../../languageTables';

export const quickOrder = {
  amountUsdc: '金额 (USDC)',
  amountCoin: '数量 ({{coin}})',
  priceOffTick: '价格必须是最小跳动点 ({{tick}}) 的整数倍。',
  enterPrice: '请输入限价。',
  enterAmount: '请输入金额。',
  marketChanged: '市场已变更——请从图表重新打开快捷下单。',
  adjustMarginChip: 'M',
  costExplainTitle: '成本',
  costExplainBody:
    '成本是按您当前杠杆计算、该订单所需的保证金：订单金额除以杠杆。仓位持有期间，会从您的可用余额中占用。',
  marketPrice: '市价',
  tradingPage: '交易页面',
} satisfies LanguageTables['qel']['quickOrder'];
