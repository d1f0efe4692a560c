import { num } from '@/lib/exactDecimal';
import type { DailyResult } from '@/portfolio/periods/dailyResults';

/** A day as the charts draw it, in USDC. */
export interface DayPoint {
  /** Its local midnight, in epoch milliseconds. */
  dayMs: number;
  pnl: number;
  /** Since the first day of the range. */
  cum: number;
  cumPct: number | null;
  /** What the account was worth at the day's end. */
  accValue: number | null;
}

export const dayPoints = (days: readonly DailyResult[]): DayPoint[] =>
  days.map(({ dayMs, pnl, cum, cumPct, equity }) => ({
    dayMs,
    pnl: num(pnl),
    cum: num(cum),
    cumPct,
    accValue: equity === null ? null : num(equity),
  }));
