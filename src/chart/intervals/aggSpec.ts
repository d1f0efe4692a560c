import { TF_SECONDS, type Timeframe } from '@/lib/timeframes';

/** How bars of a length that the venue doesn't offer are built from those that it does. */
export interface AggSpec {
  base: Timeframe;
  /** Candles of the base in one bar. */
  factor: number;
  seconds: number;
}

/** The longest first. Weeks and months don't begin at whole multiples of their length. */
const BASES: readonly Timeframe[] = [
  '1D',
  '12h',
  '8h',
  '4h',
  '2h',
  '1h',
  '30m',
  '15m',
  '5m',
  '3m',
  '1m',
];

export function aggSpecFor(seconds: number): AggSpec | null {
  if (!Number.isInteger(seconds) || seconds <= 0) return null;
  const base = BASES.find((timeframe) => seconds % TF_SECONDS[timeframe] === 0);
  return base ? { base, factor: seconds / TF_SECONDS[base], seconds } : null;
}

/** Null for a timeframe whose candles can't be merged. */
export const baseSeconds = (timeframe: Timeframe): number | null =>
  BASES.includes(timeframe) ? TF_SECONDS[timeframe] : null;
