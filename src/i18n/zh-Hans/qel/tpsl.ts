import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: '设置中…',
  beyondLiqBody: '该止损价已达到或超过预估强平价格——可能永远不会执行。仍要设置吗？',
  confirmRemoveSl: '止损已清空——确认后将移除该仓位已设置的止损。',
  confirmRemoveTp: '止盈已清空——确认后将移除该仓位已设置的止盈。',
  entryPriceUsdc: '开仓价格 (USDC)',
  estLiqPriceUsdc: '预估强平价格 (USDC)',
  failed: '无法设置止盈/止损。',
  noLongerArmed: '该仓位在 {{px}} 的{{stop}}已不存在。',
  neverFilled:
    '您的 {{coin}} 仓位仍未平仓，且已没有 {{px}} 的{{stop}}。它已触发，但未能全部成交——请平仓，或在止盈/止损中重新设置。',
  neverReplaced:
    '您的 {{coin}} 仓位目前没有 {{px}} 的{{stop}}，也没有其他的取而代之——请在止盈/止损中重新设置。',
  markPriceUsdc: '标记价格 (USDC)',
  pnl: '盈亏',
  removeTpsl: '移除止盈/止损',
  removing: '移除中…',
  slNearLiqWarning: '在快速变化的市场中，止损触发价过于接近强平价格可能导致订单无法执行。',
  slTrigger: '止损触发价',
  title: '止盈/止损',
  tpTrigger: '止盈触发价',
  triggerShouldBeHigher: '触发价应高于标记价格。',
  triggerShouldBeLower: '触发价应低于标记价格。',
  unmanagedTriggers:
    '该仓位有此编辑器无法显示的触发单。请先在当前委托中管理它们，再在此编辑止盈/止损。',
  invalidPrice: '请输入有效的触发价。',
  invalidPnl: '请输入有效的盈亏金额。',
  pnlUnitTitle: '盈亏单位',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    '当<b>标记价格</b>达到 {{px}} 时，将触发市价止盈单平掉该仓位{{share}}。预估盈亏为 {{pnl}} USDC。',
  positionPreviewSl:
    '当<b>标记价格</b>达到 {{px}} 时，将触发市价止损单平掉该仓位{{share}}。预估盈亏为 {{pnl}} USDC。',
  previewTpLimit:
    '当<b>标记价格</b>达到 {{px}} 时，将触发价格为 {{px}} 的限价止盈单平掉该仓位{{share}}。预估盈亏为 {{pnl}} USDC。',
  previewSlLimit:
    '当<b>标记价格</b>达到 {{px}} 时，将触发价格为 {{px}} 的限价止损单平掉该仓位{{share}}。预估盈亏为 {{pnl}} USDC。',
  amount: '数量',
  armAnyway: '仍要设置',
  limitOrder: '限价单',
  long: '做多',
  mark: '标记价格',
  perp: '永续',
  positionAmount: '仓位数量',
  short: '做空',
  stopLoss: '止损',
  symbol: '永续',
  takeProfit: '止盈',
} satisfies LanguageTables['qel']['tpsl'];
