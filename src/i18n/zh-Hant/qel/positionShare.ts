import type { LanguageTables } from '../../languageTables';

export const positionShare = {
  cardStyle: '卡片樣式 {{n}}/{{total}}',
  futuresWordmark: '永續',
  open: '分享盈虧卡片',
  pnl: '盈虧',
  pnlAndRoi: '盈虧和回報率',
  referralCode: '推薦碼 {{code}}',
  roi: '回報率',
  shareTextBoth:
    '{{pair}} 永續 {{side}} {{lev}}x · 盈虧 {{pnl}} USDC · 回報率 {{roi}} · 開倉 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} 永續 {{side}} {{lev}}x · 盈虧 {{pnl}} USDC · 開倉 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} 永續 {{side}} {{lev}}x · 回報率 {{roi}} · 開倉 {{entry}} · 最新 {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} 現貨 · 持有 {{total}} {{base}} · 盈虧 {{pnl}} USDC · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} 現貨 · 持有 {{total}} {{base}} · 回報率 {{roi}} · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} 現貨 · 持有 {{total}} {{base}} · 盈虧 {{pnl}} USDC · 回報率 {{roi}} · 成本 {{entry}} · 最新 {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} 永續 {{sideLev}} · 已平倉 · 盈虧 {{pnl}} USDC · 開倉 {{entry}} · 平倉均價 {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} 永續 {{sideLev}} · 已平倉 · 回報率 {{roi}} · 開倉 {{entry}} · 平倉均價 {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} 永續 {{sideLev}} · 已平倉 · 盈虧 {{pnl}} USDC · 回報率 {{roi}} · 開倉 {{entry}} · 平倉均價 {{close}} — {{url}}',
  copied: '已複製',
  copy: '複製',
  entryPrice: '開倉價格',
  lastPrice: '最新價',
  perpetual: '永續',
  save: '儲存',
  selectInformation: '選擇資訊',
  telegram: 'Telegram',
  more: '更多',
  holding: '持有',
  averageClosePrice: '平倉均價',
} satisfies LanguageTables['qel']['positionShare'];
