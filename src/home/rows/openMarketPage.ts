import { preloadChart } from '@/chart/intervals/preloadChart';
import { pushGuarded } from '@/ui/frame/pushGuarded';

/** Opens the page of a perpetual market. */
export function openMarketPage(symbol: string): void {
  preloadChart(symbol);
  // As a parameter, so that it is encoded: the dex of a symbol ends in a colon.
  pushGuarded({ pathname: '/qelmarket/[symbol]', params: { symbol } });
}
