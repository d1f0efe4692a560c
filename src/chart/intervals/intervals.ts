import { TF_SECONDS, type Timeframe } from '@/lib/timeframes';
import { aggSpecFor } from './aggSpec';

/** One interval of the chart. */
export interface IntervalItem {
  /** What is shown, and stored. */
  readonly label: string;
  /** In which the venue's candles are read. */
  readonly tf: Timeframe;
  /** How many of them make one bar, where it is more than one. */
  readonly agg?: number;
  /** Drawn as a line of closes. */
  readonly line?: true;
}

export const LINE_LABEL = 'Time';

export const INTERVAL_ITEMS: readonly IntervalItem[] = [
  { label: LINE_LABEL, tf: '1m', line: true },
  { label: '1m', tf: '1m' },
  { label: '3m', tf: '3m' },
  { label: '5m', tf: '5m' },
  { label: '15m', tf: '15m' },
  { label: '30m', tf: '30m' },
  { label: '1h', tf: '1h' },
  { label: '2h', tf: '2h' },
  { label: '4h', tf: '4h' },
  { label: '6h', tf: '1h', agg: 6 },
  { label: '8h', tf: '8h' },
  { label: '12h', tf: '12h' },
  { label: '1d', tf: '1D' },
  { label: '1w', tf: '1w' },
  { label: '1M', tf: '1M' },
];

const itemsOf = (labels: readonly string[]) =>
  labels.flatMap((label) => INTERVAL_ITEMS.find((item) => item.label === label) ?? []);

/** The only ones of the compact chart. */
export const COMPACT_TF_ITEMS = itemsOf(['1h', '2h', '4h', '6h', '8h', '12h', '1d', '1w', '1M']);

/** How many intervals the quick row holds. */
export const ROW_MIN = 2;
export const ROW_MAX = 6;
export const DEFAULT_ROW_LABELS: readonly string[] = [LINE_LABEL, '15m', '1h', '4h', '1d'];
export const TF_ITEMS = itemsOf(DEFAULT_ROW_LABELS);

export const CUSTOM_UNIT_SECONDS = { m: 60, h: 3600, d: 86_400 } as const;
export type CustomUnit = keyof typeof CUSTOM_UNIT_SECONDS;

const CUSTOM_LABEL = /^([1-9]\d*)([mhd])$/;

/** The length of one bar. */
export const intervalSeconds = ({ tf, agg = 1 }: IntervalItem): number => TF_SECONDS[tf] * agg;

/** The interval that a user has named, such as 45m; null when there is none of that name. */
export function customItem(label: string): IntervalItem | null {
  const [, number, unit] = CUSTOM_LABEL.exec(label) ?? [];
  if (!number) return null;
  const spec = aggSpecFor(Number(number) * CUSTOM_UNIT_SECONDS[unit as CustomUnit]);
  return spec && { label, tf: spec.base, ...(spec.factor > 1 && { agg: spec.factor }) };
}

export const intervalPool = (custom: readonly string[]): IntervalItem[] => [
  ...INTERVAL_ITEMS,
  ...custom.flatMap((label) => customItem(label) ?? []),
];

/**
 * By length, the interval that offers it. Weeks and months are missing: a custom one of their
 * length begins on other days.
 */
export const offeredSeconds = (custom: readonly string[]): ReadonlyMap<number, string> =>
  new Map(
    intervalPool(custom)
      .filter(({ tf }) => tf !== '1w' && tf !== '1M')
      .map((item) => [intervalSeconds(item), item.label]),
  );

/** The intervals of the quick row, in the order shown. */
export function resolveRow(row: readonly string[], custom: readonly string[]): IntervalItem[] {
  const pool = intervalPool(custom);
  const items = row.flatMap((label) => pool.find((item) => item.label === label) ?? []);
  if (items.length < ROW_MIN) return [...TF_ITEMS];
  const place = (item: IntervalItem) => (item.line ? 0 : intervalSeconds(item));
  return items.sort((one, other) => place(one) - place(other));
}
