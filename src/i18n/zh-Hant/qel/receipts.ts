import type { LanguageTables } from '../../languageTables';

export const receipts = {
  filled: '已成交：{{side}} {{size}} {{base}} @ {{price}}',
  resting: '掛單中：{{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: '已成交：{{side}} {{size}} {{base}} @ {{price}}（模擬）',
  conditionalArmedMarket:
    '條件單已設定：{{side}} {{size}} {{base}} · 觸發價 {{trigger}}（標記價格）· 市價',
  conditionalArmedLimit:
    '條件單已設定：{{side}} {{size}} {{base}} · 觸發價 {{trigger}}（標記價格）· 限價 {{price}}',
  conditionalFired: '條件單已觸發：{{side}} {{size}} {{base}} — 子訂單{{child}}',
  childFilled: '已成交',
  childFilledSize: '已成交 {{size}} {{base}}',
  childFilledSizePrice: '已成交 {{size}} {{base}} @ {{price}}',
  childFilledPrice: '已成交 @ {{price}}',
  childResting: '以 {{price}} 掛單中',
  childUnknown: '尚未顯示——請查看當前委託和倉位',
  twapStarted: 'TWAP 已開始：{{side}} {{size}} {{base}}，時長 {{duration}}',
  twapChecking: 'TWAP 尚未確認：{{side}} {{size}} {{base}}，時長 {{duration}}',
  scaledPlaced:
    '分層委託已下單：{{side}} {{size}} {{base}}，共 {{orders}} 筆，價格從 {{lo}} 到 {{hi}}',
  buy: '買入',
  sell: '賣出',
} satisfies LanguageTables['qel']['receipts'];
