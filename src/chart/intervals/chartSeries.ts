import type { Timeframe } from '@/lib/timeframes';
import { COMPACT_TF_ITEMS, intervalPool, type IntervalItem } from './intervals';

export const DEFAULT_SELECTED = '1d';
export const DEFAULT_COMPACT_SELECTED = '1h';
export const CHART_BARS = 240;
/** A whole year of days. */
export const DAILY_CHART_BARS = 370;
export const MAX_SNAPSHOT_CANDLES = 5000;

/** What a chart loads. */
export interface ChartSeries {
  label: string;
  /** The intervals that the chart may offer. */
  pool: readonly IntervalItem[];
  item: IntervalItem;
  bars: number;
}

export function chartSeries(
  chosen: string | undefined,
  custom: readonly string[],
  compact = false,
): ChartSeries {
  const pool = compact ? COMPACT_TF_ITEMS : intervalPool(custom);
  const itemOf = (wanted: string) => pool.find(({ label }) => label === wanted);
  const label = compact
    ? (itemOf(chosen ?? '')?.label ?? DEFAULT_COMPACT_SELECTED)
    : (chosen ?? DEFAULT_SELECTED);
  // A custom interval may have been removed since it was chosen.
  const item = itemOf(label) ?? itemOf(DEFAULT_SELECTED) ?? pool[0]!;
  const isDaily = item.tf === '1D' && !item.agg;
  return { label, pool, item, bars: isDaily ? DAILY_CHART_BARS : CHART_BARS };
}

/** The venue's candles that make so many bars. */
export interface HistoryRequest {
  tf: Timeframe;
  count: number;
  /** Candles in one bar. */
  factor: number;
}

export function chartHistoryRequest({ tf, agg = 1 }: IntervalItem, bars: number): HistoryRequest {
  return { tf, count: Math.min(bars * agg, MAX_SNAPSHOT_CANDLES), factor: agg };
}
