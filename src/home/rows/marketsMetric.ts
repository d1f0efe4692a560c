import { create } from 'zustand';
import type { MarketTabParam } from '@/markets/rows/marketTabParam';

/** The figure beside the price of a perpetual market. */
export type MarketMetric = NonNullable<MarketTabParam['metric']>;

export const MARKET_METRICS: readonly MarketMetric[] = ['change', 'funding', 'oi'];
export const DEFAULT_MARKETS_METRIC: MarketMetric = 'change';

/** Keys of the `qel` texts. */
export const METRIC_LABEL_KEY = {
  change: 'markets.chg24hPct',
  funding: 'markets.funding1h',
  oi: 'markets.openInterest',
} as const satisfies Record<MarketMetric, string>;

interface MarketsMetric {
  metric: MarketMetric;
  set: (metric: MarketMetric) => void;
}

/** The one chosen on the markets tab, for this run of the app. */
export const useMarketsMetric = create<MarketsMetric>((update) => ({
  metric: DEFAULT_MARKETS_METRIC,
  set: (metric) => update({ metric }),
}));
