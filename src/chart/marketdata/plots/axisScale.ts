import type { Series } from '../series/pointSeries';

const AXIS_PAD_FRAC = 0.1;
const MOST_DECIMALS = 6;

export interface AxisScale {
  /** At the bottom of the plot. */
  lo: number;
  hi: number;
  /** Evenly from `lo` to `hi`: those of two scales with equally many stand at the same heights. */
  ticks: readonly number[];
}

/** Null without any value. @param hasFloor begins at 0, unless a value is below */
export function axisScale(
  series: readonly Series[],
  tickCount: number,
  hasFloor = false,
): AxisScale | null {
  const values = series.flat().filter((value) => value !== null);
  if (values.length === 0) return null;
  const [lo, hi] = paddedRange(Math.min(...values), Math.max(...values), hasFloor);
  const ticks = Array.from({ length: tickCount }, (_, k) => lo + ((hi - lo) * k) / (tickCount - 1));
  return { lo, hi, ticks };
}

function paddedRange(min: number, max: number, hasFloor: boolean): [lo: number, hi: number] {
  if (hasFloor && min >= 0) return [0, max * (1 + AXIS_PAD_FRAC) || 1];
  const pad = (max - min || Math.abs(max)) * AXIS_PAD_FRAC || 1;
  return [min - pad, max + pad];
}

/** The fewest decimals with which no two ticks read the same. */
export function distinctDecimals(
  ticks: readonly number[],
  first: number,
  label: (value: number, decimals: number) => string,
): number {
  for (let decimals = Math.max(0, first); decimals < MOST_DECIMALS; decimals++) {
    if (new Set(ticks.map((tick) => label(tick, decimals))).size === ticks.length) return decimals;
  }
  return MOST_DECIMALS;
}
