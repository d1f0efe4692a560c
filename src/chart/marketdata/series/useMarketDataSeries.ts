/*
 * Reads one metric of a market through the query cache and repeats this each minute while the
 * screen is not resting.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { useIsResting } from '@/venue/screen/ScreenRest';
import { fetchMarketDataSeries } from './fetchMarketDataSeries';
import type { MarketDataInterval } from './marketDataIntervals';
import type { MarketDataMetric } from './marketDataPrefs';

const MARKET_DATA_CACHE_MS = 30_000;
const MARKET_DATA_REFETCH_MS = 60_000;

/** Read for as long as its page is in front. */
export function useMarketDataSeries(
  symbol: string,
  metric: MarketDataMetric,
  interval: MarketDataInterval,
) {
  // Whatever changes the request must be in the key, or one interval's points would show under
  // another; an empty symbol fetches nothing.
  return useQuery({
    queryKey: ['marketData', symbol, metric, interval],
    queryFn: symbol
      ? ({ signal }) => fetchMarketDataSeries(symbol, metric, interval, signal)
      : skipToken,
    staleTime: MARKET_DATA_CACHE_MS,
    refetchInterval: MARKET_DATA_REFETCH_MS,
    subscribed: !useIsResting(),
  });
}
