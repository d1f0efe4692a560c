import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: '卡片样式 {{n}}/{{total}}',
  futuresWordmark: '永续',
  open: '分享盈亏卡片',
  pnl: '盈亏',
  pnlAndRoi: '盈亏和回报率',
  referralCode: '推荐码 {{code}}',
  roi: '回报率',
  shareTextBoth:
    '{{pair}} 永续 {{side}} {{lev}}x · 盈亏 {{pnl}} USDC · 回报率 {{roi}} · 开仓 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} 永续 {{side}} {{lev}}x · 盈亏 {{pnl}} USDC · 开仓 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} 永续 {{side}} {{lev}}x · 回报率 {{roi}} · 开仓 {{entry}} · 最新 {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} 现货 · 持有 {{total}} {{base}} · 盈亏 {{pnl}} USDC · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} 现货 · 持有 {{total}} {{base}} · 回报率 {{roi}} · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} 现货 · 持有 {{total}} {{base}} · 盈亏 {{pnl}} USDC · 回报率 {{roi}} · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} 永续 {{sideLev}} · 已平仓 · 盈亏 {{pnl}} USDC · 开仓 {{entry}} · 平仓均价 {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} 永续 {{sideLev}} · 已平仓 · 回报率 {{roi}} · 开仓 {{entry}} · 平仓均价 {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} 永续 {{sideLev}} · 已平仓 · 盈亏 {{pnl}} USDC · 回报率 {{roi}} · 开仓 {{entry}} · 平仓均价 {{close}} — {{url}}',
  copied: '已复制',
  copy: '复制',
  entryPrice: '开仓价格',
  lastPrice: '最新价',
  perpetual: '永续',
  save: '保存',
  selectInformation: '选择信息',
  telegram: 'Telegram',
  more: '更多',
  holding: '持有',
  averageClosePrice: '平仓均价',
} satisfies LanguageTables['qel']['positionShare'];
