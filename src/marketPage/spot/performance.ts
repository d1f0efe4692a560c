/** How many daily bars a period goes back. */
export const PERIODS = [
  { label: 'markets.perf7d', days: 7 },
  { label: 'markets.perf30d', days: 30 },
  { label: 'markets.perf90d', days: 90 },
  { label: 'markets.perf180d', days: 180 },
  { label: 'markets.perf1y', days: 365 },
] as const;

/**
 * The change over so many days, in percent: since the first day for a pair that is younger.
 *
 * @param closes of the days, oldest first
 */
export function performance(closes: readonly number[], days: number): number | undefined {
  const last = closes.at(-1);
  const base = closes[Math.max(0, closes.length - 1 - days)];
  if (closes.length < 2 || last === undefined || !base || !(base > 0)) return undefined;
  return ((last - base) / base) * 100;
}
