import type { MarketDataPoint } from '@contract/backend';
import type { FundingHistoryRow } from '@/venue/candles/fundingHistory';

/** One value for each point. Null is a gap, and never 0. */
export type Series = readonly (number | null)[];

/** Whether open positions count on one side or on both. */
export type OiMode = 'single' | 'double';

type Points = readonly MarketDataPoint[];

export function oiSeries(points: Points, mode: OiMode): { oi: Series; notional: Series } {
  const sides = mode === 'double' ? 2 : 1;
  const oi = points.map((point) => combined(pointValue(point.oi), sides, (coins, n) => coins * n));
  const notional = points.map(({ mark }, i) =>
    combined(oi[i]!, pointValue(mark), (coins, price) => coins * price),
  );
  return { oi, notional };
}

export function basisSeries(points: Points): { mark: Series; index: Series; basis: Series } {
  const mark = points.map((point) => pointValue(point.mark));
  const index = points.map((point) => pointValue(point.index));
  const basis = mark.map((price, i) => combined(price, index[i]!, (one, other) => one - other));
  return { mark, index, basis };
}

export const takerSeries = (points: Points): { buy: Series; sell: Series } => ({
  buy: points.map(({ buy }) => pointValue(buy)),
  sell: points.map(({ sell }) => pointValue(sell)),
});

export const fundingSeries = (rows: readonly FundingHistoryRow[]): Series =>
  rows.map(({ fundingRate }) => pointValue(fundingRate));

/** The live rate, or else the latest that was paid. */
export const fundingHeadline = (
  live: number | undefined,
  rows: readonly FundingHistoryRow[] = [],
): number | null =>
  live !== undefined && Number.isFinite(live) ? live : pointValue(rows.at(-1)?.fundingRate);

/** A blank text is missing too: `Number` would make a 0 of it. */
export function pointValue(value: unknown): number | null {
  if (typeof value !== 'string' || value.trim() === '') return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

const combined = (
  one: number | null,
  other: number | null,
  combine: (one: number, other: number) => number,
): number | null => (one === null || other === null ? null : combine(one, other));

const MOST_DECIMALS = 6;

/** The most decimals that these fields are written with. */
export function venueDecimalsIn(
  points: Points,
  fields: readonly Exclude<keyof MarketDataPoint, 't'>[],
): number {
  const decimals = points.flatMap((point) => fields.map((field) => decimalsOf(point[field])));
  return Math.min(Math.max(0, ...decimals), MOST_DECIMALS);
}

const decimalsOf = (value: unknown): number =>
  typeof value === 'string' && value.includes('.') ? value.length - value.indexOf('.') - 1 : 0;
