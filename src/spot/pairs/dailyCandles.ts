import { prefetchCandles } from '@/venue/market';

/** A year, and some days for the bars that the venue leaves out. */
export const PAIR_DAILY_BARS = 370;

/** Has the candles on their way with which the page of a pair begins. */
export const preloadPair = (wireCoin: string): void =>
  prefetchCandles(wireCoin, '1D', PAIR_DAILY_BARS);
