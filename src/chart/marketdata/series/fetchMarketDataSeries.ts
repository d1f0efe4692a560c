/*
 * Asks the backend for one metric of one market and keeps the points that `rowsWith` lets through
 * by their time, so that a caller can tell a metric switched off from a request that failed.
 */
import type { MarketDataPoint } from '@contract/backend';
import { answerOf, api, rowsWith, VorloApiError } from '@/core/backend/api';
import { MARKET_DATA_LIMIT, type MarketDataInterval } from './marketDataIntervals';
import type { MarketDataMetric } from './marketDataPrefs';

/** In no certain order. Null where the backend has switched this metric off. */
export async function fetchMarketDataSeries(
  symbol: string,
  metric: MarketDataMetric,
  interval: MarketDataInterval,
  signal?: AbortSignal,
): Promise<readonly MarketDataPoint[] | null> {
  const query = { metric, interval, limit: MARKET_DATA_LIMIT };
  try {
    const { points } = await answerOf(
      api.GET('/v1/markets/{symbol}/data', { params: { path: { symbol }, query }, signal }),
    );
    return rowsWith(points, 't');
  } catch (failure) {
    // This one code becomes null; other failures are thrown on, so the query that runs this can
    // report them.
    if (failure instanceof VorloApiError && failure.code === 'FEATURE_DISABLED') return null;
    throw failure;
  }
}
