import { dAdd, dec, dNum, dStr, dSub, num, ZERO } from '@/lib/exactDecimal';
import type { PeriodResult } from '@/portfolio/periods/periodResult';

/** What today has brought until now. Decimal texts but for `pnl` and `pct`. */
export interface TodayLive {
  pnl: number;
  /** Of `base`. */
  pct: number | null;
  /** What the venue says, from its last sample before midnight on. */
  venuePnl: string;
  /** The part of it that belongs to yesterday. */
  stretch: string | null;
  base: string | null;
  fromMs: number;
  toMs: number;
}

interface TodayMoves {
  stretch?: string | null;
  // What prices have moved since the venue's figures were read: the same things, then and now.
  equityAtRead?: number | null;
  equityNow?: number | null;
  coinsAtRead?: number | null;
  coinsNow?: number | null;
}

/** @param today of `todayResult` */
export function todayLive(
  today: Pick<PeriodResult, 'pnl' | 'base' | 'fromMs' | 'toMs'>,
  { stretch = null, equityAtRead, equityNow, coinsAtRead, coinsNow }: TodayMoves = {},
): TodayLive {
  const before = stretch === null ? ZERO : dec(stretch);
  const pnl =
    dNum(dSub(dec(today.pnl), before)) +
    move(equityAtRead, equityNow) +
    move(coinsAtRead, coinsNow);
  // At midnight the account was worth what it was at the sample, and what came until then.
  const base = today.base === null ? null : dStr(dAdd(dec(today.base), before));
  const pct = num(base) > 0 ? (pnl / num(base)) * 100 : null;
  return {
    pnl,
    pct: pct !== null && pct >= -100 ? pct : null,
    venuePnl: today.pnl,
    stretch,
    base,
    fromMs: today.fromMs,
    toMs: today.toMs,
  };
}

function move(before: number | null | undefined, now: number | null | undefined): number {
  const moved = (now ?? NaN) - (before ?? NaN);
  return Number.isFinite(moved) ? moved : 0;
}
