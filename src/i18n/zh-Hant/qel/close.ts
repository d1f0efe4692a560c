import type { LanguageTables } from '../../languageTables';

export const close = {
  closedToast: '倉位已平倉',
  estimatedPnl: '預估盈虧',
  failed: '無法平倉。',
  limitPlacedToast: '只減倉限價單已下單',
  minNotional: '部分平倉的名義價值至少為 10 USDC。',
  reducedToast: '倉位已減少 {{pct}}%',
  title: '平倉',
  invalidAmount: '請輸入有效數量。',
  invalidPrice: '請輸入有效價格。',
  marketPrice: '市價',
  positionAmount: '倉位數量',
  price: '價格',
} satisfies LanguageTables['qel']['close'];
