import { pushGuarded } from '@/ui/frame/pushGuarded';
import { preloadChart } from './preloadChart';

/** Opens the page of a perpetual market, with its candles on their way. */
export function openMarketPage(symbol: string): void {
  preloadChart(symbol);
  // As a parameter, so that it is encoded: the dex of a symbol ends in a colon.
  pushGuarded({ pathname: '/qelmarket/[symbol]', params: { symbol } });
}
