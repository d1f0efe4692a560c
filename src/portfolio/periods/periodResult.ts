import { dAdd, dSign, dStr, dSub, supportedPct, ZERO } from '@/lib/exactDecimal';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { localDayStart } from './localDays';
import {
  curvesOf,
  equityBookFor,
  flowsOf,
  lastAtOrBefore,
  PNL_WINDOWS,
  pnlBookFor,
  sampleAt,
  stitch,
  type PnlBook,
  type PnlWindow,
} from './pnlSeries';

/** What a period has brought. Amounts are decimal texts in USDC, times epoch milliseconds. */
export interface PeriodResult {
  window: PnlWindow;
  book: PnlBook;
  fromMs: number;
  toMs: number;
  pnl: string;
  /** Of `base`. */
  pct: number | null;
  /** What was there at the start and what was paid in since; null without a percentage. */
  base: string | null;
  // Null where the account's value is not known.
  equityStart: string | null;
  equityEnd: string | null;
  /** What was paid in. */
  inflow: string | null;
  /** What was paid in, less what was taken out. */
  netTransfer: string | null;
  equityBook: PnlBook | null;
  /** `pnl` counts from the start; `equity` is null where the venue has none of that time. */
  points: { t: number; pnl: string; equity: string | null }[];
}

interface PeriodOptions {
  book?: PnlBook;
  /** Counts from the last sample at or before this time. */
  sinceMs?: number;
}

/** Null where the venue has sent nothing of the period. */
export function periodResult(
  window: PnlWindow,
  windows: PortfolioWindows,
  model: AccountMode,
  { book: askedBook = 'perps', sinceMs }: PeriodOptions = {},
): PeriodResult | null {
  const book = pnlBookFor(windows, window, askedBook);
  const series = stitch(windows, window, book);
  if (!series || series.pnl.length === 0) return null;
  const startIndex = Math.max(0, lastAtOrBefore(series.pnl, sinceMs ?? -Infinity));
  const start = series.pnl[startIndex]!;
  const end = series.pnl.at(-1)!;
  const pnl = dSub(end.value, start.value);

  const equityBook = equityBookFor(book, model);
  const money = equityBook === book ? series : equityBook && stitch(windows, window, equityBook);
  const equityStart = money && sampleAt(money.equity, sinceMs ?? -Infinity);
  const flows = equityStart ? flowsOf(money).filter(({ t }) => t > equityStart.t) : [];
  const sum = (values: typeof flows) =>
    values.reduce((total, { value }) => dAdd(total, value), ZERO);
  const inflow = sum(flows.filter(({ value }) => dSign(value) > 0));
  const base = equityStart && dAdd(equityStart.value, inflow);
  // Over its whole life an account has no one sum that was at stake.
  const hasPct = window !== 'allTime' || sinceMs !== undefined;
  const pct = base && hasPct ? supportedPct(pnl, base) : null;

  const equityAt = new Map(money?.equity.map(({ t, value }) => [t, value]));
  return {
    window,
    book,
    fromMs: start.t,
    toMs: end.t,
    pnl: dStr(pnl),
    pct,
    base: base && pct !== null ? dStr(base) : null,
    equityStart: equityStart ? dStr(equityStart.value) : null,
    equityEnd: equityStart ? dStr(money.equity.at(-1)!.value) : null,
    inflow: equityStart ? dStr(inflow) : null,
    netTransfer: equityStart ? dStr(sum(flows)) : null,
    equityBook: equityStart ? equityBook : null,
    points: series.pnl.slice(startIndex).map(({ t, value }) => {
      const equity = equityAt.get(t);
      return { t, pnl: dStr(dSub(value, start.value)), equity: equity ? dStr(equity) : null };
    }),
  };
}

/** From the last sample at or before midnight on. Null where the venue has sent nothing of today. */
export function todayResult(
  windows: PortfolioWindows,
  model: AccountMode,
  now: number,
  { book: askedBook = 'account', dayStartMs = localDayStart(now) }: TodayOptions = {},
): PeriodResult | null {
  const book = pnlBookFor(windows, 'day', askedBook);
  if (!curvesOf(windows, 'day', book)) return null;
  // The longest one is sure to reach back to midnight.
  const longest = PNL_WINDOWS.findLast((window) => curvesOf(windows, window, book))!;
  const result = periodResult(longest, windows, model, { book, sinceMs: dayStartMs });
  return result && { ...result, window: 'day' };
}

interface TodayOptions {
  book?: PnlBook;
  dayStartMs?: number;
}
