import type { LanguageTables } from '../../languageTables';

export const tpsl = {
  arming: '設定中…',
  beyondLiqBody: '該止損價已達到或超過預估強平價格——可能永遠不會執行。仍要設定嗎？',
  confirmRemoveSl: '止損已清空——確認後將移除該倉位已設定的止損。',
  confirmRemoveTp: '止盈已清空——確認後將移除該倉位已設定的止盈。',
  entryPriceUsdc: '開倉價格 (USDC)',
  estLiqPriceUsdc: '預估強平價格 (USDC)',
  failed: '無法設定止盈/止損。',
  noLongerArmed: '該倉位在 {{px}} 的{{stop}}已不存在。',
  neverFilled:
    '您的 {{coin}} 倉位仍未平倉，且已沒有 {{px}} 的{{stop}}。它已觸發，但未能全部成交——請平倉，或在止盈/止損中重新設定。',
  neverReplaced:
    '您的 {{coin}} 倉位目前沒有 {{px}} 的{{stop}}，也沒有其他的取而代之——請在止盈/止損中重新設定。',
  markPriceUsdc: '標記價格 (USDC)',
  pnl: '盈虧',
  removeTpsl: '移除止盈/止損',
  removing: '移除中…',
  slNearLiqWarning: '在快速變化的市場中，止損觸發價過於接近強平價格可能導致訂單無法執行。',
  slTrigger: '止損觸發價',
  title: '止盈/止損',
  tpTrigger: '止盈觸發價',
  triggerShouldBeHigher: '觸發價應高於標記價格。',
  triggerShouldBeLower: '觸發價應低於標記價格。',
  unmanagedTriggers:
    '該倉位有此編輯器無法顯示的觸發單。請先在當前委託中管理它們，再在此編輯止盈/止損。',
  invalidPrice: '請輸入有效的觸發價。',
  invalidPnl: '請輸入有效的盈虧金額。',
  pnlUnitTitle: '盈虧單位',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    '當<b>標記價格</b>達到 {{px}} 時，將觸發市價止盈單平掉該倉位{{share}}。預估盈虧為 {{pnl}} USDC。',
  positionPreviewSl:
    '當<b>標記價格</b>達到 {{px}} 時，將觸發市價止損單平掉該倉位{{share}}。預估盈虧為 {{pnl}} USDC。',
  previewTpLimit:
    '當<b>標記價格</b>達到 {{px}} 時，將觸發價格為 {{px}} 的限價止盈單平掉該倉位{{share}}。預估盈虧為 {{pnl}} USDC。',
  previewSlLimit:
    '當<b>標記價格</b>達到 {{px}} 時，將觸發價格為 {{px}} 的限價止損單平掉該倉位{{share}}。預估盈虧為 {{pnl}} USDC。',
  amount: '數量',
  armAnyway: '仍要設定',
  limitOrder: '限價單',
  long: '做多',
  mark: '標記價格',
  perp: '永續',
  positionAmount: '倉位數量',
  short: '做空',
  stopLoss: '止損',
  symbol: '永續',
  takeProfit: '止盈',
} satisfies LanguageTables['qel']['tpsl'];
