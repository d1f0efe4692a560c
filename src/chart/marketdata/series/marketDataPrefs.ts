/*
 * Keeps in one store at which interval each metric is read and how open positions are counted, so
 * that a choice made in one place shows wherever the hook is used.
 */
import { create } from 'zustand';
import { DEFAULT_MARKET_DATA_INTERVAL, type MarketDataInterval } from './marketDataIntervals';
import type { OiMode } from './pointSeries';

/** What the backend records of a market. */
export type MarketDataMetric = 'oi' | 'taker' | 'basis';

interface MarketDataPrefs {
  intervals: Readonly<Record<MarketDataMetric, MarketDataInterval>>;
  oiMode: OiMode;
  setInterval: (metric: MarketDataMetric, interval: MarketDataInterval) => void;
  setOiMode: (mode: OiMode) => void;
}

/** Shared by all markets, until the app is closed. */
export const useMarketDataPrefs = create<MarketDataPrefs>((set) => ({
  intervals: {
    oi: DEFAULT_MARKET_DATA_INTERVAL,
    taker: DEFAULT_MARKET_DATA_INTERVAL,
    basis: DEFAULT_MARKET_DATA_INTERVAL,
  },
  oiMode: 'single',
  // `set` merges the top level alone, so the other metrics' intervals must be spread in or they
  // would be lost.
  setInterval: (metric, interval) =>
    set(({ intervals }) => ({ intervals: { ...intervals, [metric]: interval } })),
  setOiMode: (oiMode) => set({ oiMode }),
}));
