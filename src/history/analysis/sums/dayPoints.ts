import { num } from '@/lib/exactDecimal';
import type { DailyResult } from '@/portfolio/periods/dailyResults';
import { dayEnd } from '@/portfolio/periods/localDays';

/** A day as the charts draw it, in USDC. */
export interface DayPoint {
  /** Its local midnight, in epoch milliseconds. */
  dayMs: number;
  /** From when on it counts: an earlier day's midnight, or in the middle of the range's first day. */
  fromMs: number;
  pnl: number;
  /** Since the first day of the range. */
  cum: number;
  cumPct: number | null;
  /** What the account was worth at the day's end. */
  accValue: number | null;
}

export const dayPoints = (days: readonly DailyResult[]): DayPoint[] =>
  days.map(({ dayMs, fromMs, pnl, cum, cumPct, equity }) => ({
    dayMs,
    fromMs,
    pnl: num(pnl),
    cum: num(cum),
    cumPct,
    accValue: equity === null ? null : num(equity),
  }));

/** What was moved on all the days that a point tells of. */
export function sumOfDays(
  { fromMs, dayMs }: Pick<DayPoint, 'fromMs' | 'dayMs'>,
  amountOf: (dayMs: number) => number | undefined,
): number {
  let sum = 0;
  for (let day = Math.min(fromMs, dayMs); day <= dayMs; day = dayEnd(day))
    sum += amountOf(day) ?? 0;
  return sum;
}
