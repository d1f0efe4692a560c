import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: '已成交：{{side}} {{size}} {{base}} @ {{price}}',
  resting: '挂单中：{{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: '已成交：{{side}} {{size}} {{base}} @ {{price}}（模拟）',
  conditionalArmedMarket:
    '条件单已设置：{{side}} {{size}} {{base}} · 触发价 {{trigger}}（标记价格）· 市价',
  conditionalArmedLimit:
    '条件单已设置：{{side}} {{size}} {{base}} · 触发价 {{trigger}}（标记价格）· 限价 {{price}}',
  conditionalFired: '条件单已触发：{{side}} {{size}} {{base}} — 子订单{{child}}',
  childFilled: '已成交',
  childFilledSize: '已成交 {{size}} {{base}}',
  childFilledSizePrice: '已成交 {{size}} {{base}} @ {{price}}',
  childFilledPrice: '已成交 @ {{price}}',
  childResting: '以 {{price}} 挂单中',
  childUnknown: '尚未显示——请查看当前委托和持仓',
  twapStarted: 'TWAP 已开始：{{side}} {{size}} {{base}}，时长 {{duration}}',
  twapChecking: 'TWAP 尚未确认：{{side}} {{size}} {{base}}，时长 {{duration}}',
  scaledPlaced:
    '分层委托已下单：{{side}} {{size}} {{base}}，共 {{orders}} 笔，价格从 {{lo}} 到 {{hi}}',
  buy: '买入',
  sell: '卖出',
} satisfies LanguageTables['qel']['receipts'];
