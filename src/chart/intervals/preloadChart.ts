import type { Timeframe } from '@/lib/timeframes';
import { hlCoin } from '@/lib/venueCoin';
import { prefetchCandles } from '@/venue/market';
import { useChartPrefs } from './chartPrefs';
import { chartHistoryRequest, chartSeries } from './chartSeries';

export interface ChartPreloadRequest {
  coin: string;
  tf: Timeframe;
  count: number;
}

/** The candles with which the market's chart would open. */
export function chartPreloadRequest(symbol: string): ChartPreloadRequest | null {
  const coin = hlCoin(symbol);
  if (!coin) return null;
  const { byCoin, custom } = useChartPrefs.getState();
  const { item, bars } = chartSeries(byCoin[coin]?.interval, custom);
  const { tf, count } = chartHistoryRequest(item, bars);
  return { coin, tf, count };
}

/** Has the candles on their way before the market's page opens. */
export function preloadChart(symbol: string): void {
  const request = chartPreloadRequest(symbol);
  if (request) prefetchCandles(request.coin, request.tf, request.count);
}
