import { HOUR_MS, MINUTE_MS } from '@/lib/durations';

export const INTERVAL_MS = {
  '5m': 5 * MINUTE_MS,
  '15m': 15 * MINUTE_MS,
  '30m': 30 * MINUTE_MS,
  '1h': HOUR_MS,
  '2h': 2 * HOUR_MS,
  '4h': 4 * HOUR_MS,
  '6h': 6 * HOUR_MS,
  '12h': 12 * HOUR_MS,
  '1d': 24 * HOUR_MS,
} as const;

export type MarketDataInterval = keyof typeof INTERVAL_MS;

export const MARKET_DATA_INTERVALS = Object.keys(INTERVAL_MS) as readonly MarketDataInterval[];
export const DEFAULT_MARKET_DATA_INTERVAL: MarketDataInterval = '5m';
/** As many points are asked for, and as many slots are drawn. */
export const MARKET_DATA_LIMIT = 48;
