import type { MarketDataPoint } from '@contract/backend';
import { INTERVAL_MS, MARKET_DATA_LIMIT, type MarketDataInterval } from './marketDataIntervals';
import type { Series } from './pointSeries';

/** Regular steps of time, oldest first. */
export interface SlotGrid {
  slotTimes: readonly number[];
  /** The place of each slot's point in the answer; null where there is none. */
  pointAt: readonly (number | null)[];
}

export const pointGrid = (
  points: readonly MarketDataPoint[],
  interval: MarketDataInterval,
): SlotGrid =>
  slotGrid(
    points.map(({ t }) => Date.parse(t)),
    INTERVAL_MS[interval],
    MARKET_DATA_LIMIT,
  );

/** The newest time has the last slot. Of two points in one slot the later in the list counts. */
export function slotGrid(times: readonly number[], stepMs: number, mostSlots: number): SlotGrid {
  const latest = Math.max(...times);
  const pointOf = new Map<number, number>();
  times.forEach((time, i) => {
    const offset = Math.round((time - latest) / stepMs);
    if (offset > -mostSlots) pointOf.set(offset, i);
  });
  if (pointOf.size === 0) return { slotTimes: [], pointAt: [] };
  const first = Math.min(...pointOf.keys());
  const offsets = Array.from({ length: 1 - first }, (_, slot) => first + slot);
  return {
    slotTimes: offsets.map((offset) => latest + offset * stepMs),
    pointAt: offsets.map((offset) => pointOf.get(offset) ?? null),
  };
}

export const onGrid = ({ pointAt }: SlotGrid, values: Series): Series =>
  pointAt.map((i) => (i === null ? null : (values[i] ?? null)));

/** One value alone is no course of anything. */
export function isDrawable(...series: readonly Series[]): boolean {
  const slots = series[0]?.map((_, slot) => series.some((values) => values[slot] !== null)) ?? [];
  return slots.filter(Boolean).length >= 2;
}
