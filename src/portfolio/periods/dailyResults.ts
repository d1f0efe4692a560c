import {
  dAdd,
  dec,
  dNeg,
  dSign,
  dStr,
  dSub,
  supportedPct,
  ZERO,
  type ExactDecimal,
} from '@/lib/exactDecimal';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import { dayEnd, localDayStart, type DayOf } from './localDays';
import type { PnlDayBoundary } from './pnlDayBoundary';
import {
  curvesOf,
  equityBookFor,
  flowsOf,
  pnlBookFor,
  sampleAt,
  stitch,
  type PnlBook,
  type PnlSeries,
  type PnlWindow,
  type Sample,
} from './pnlSeries';

/** Amounts are decimal texts in USDC. */
export interface DailyResult {
  /** The day's start, in epoch milliseconds. */
  dayMs: number;
  /**
   * From when on it counts: a day without a sample belongs to the next one, and of the first day
   * there may be the rest alone.
   */
  fromMs: number;
  pnl: string;
  /** Since the first day. */
  cum: string;
  /** Of what was there at first and was paid in since; null where that cannot be told. */
  cumPct: number | null;
  /** At the day's end. These are null where the account's value is not known. */
  equity: string | null;
  /** What was paid in, less what was taken out. */
  netTransfer: string | null;
}

interface DailyOptions {
  book?: PnlBook;
  dayOf?: DayOf;
  /** Keeps the rows of so many calendar days, counted back from the newest row. */
  lastDays?: number;
  /** Moves what was earned around a midnight to the day to which it belongs. */
  beforeMidnight?: PnlDayBoundary | readonly PnlDayBoundary[];
}

interface Row extends Pick<DailyResult, 'dayMs' | 'fromMs' | 'equity' | 'netTransfer'> {
  pnl: ExactDecimal;
  cum: ExactDecimal;
  /** What `cum` is counted on. */
  stake: ExactDecimal | null;
}

/** One row for each day of which the venue has a sample, the oldest first. */
export function dailyResults(
  window: PnlWindow,
  windows: PortfolioWindows,
  model: AccountMode,
  { book: askedBook = 'perps', dayOf = localDayStart, lastDays, beforeMidnight }: DailyOptions = {},
): DailyResult[] {
  const book = pnlBookFor(windows, window, askedBook);
  const series = stitch(windows, window, book);
  const first = series?.pnl[0];
  if (!series || !first) return [];

  const lifetime = curvesOf(windows, 'allTime', book)?.pnlHistory.at(-1);
  const last = series.pnl.at(-1)!;
  const sampled = closesByDay(series.pnl, dayOf);
  const closes =
    beforeMidnight && lifetime?.[0] === last.t
      ? withMidnights(sampled, [beforeMidnight].flat(), {
          book,
          offset: dSub(last.value, dec(lifetime[1])),
          dayOf,
        })
      : sampled;
  const from = lastDays === undefined ? -Infinity : firstOfLastDays(closes, lastDays, dayOf);
  const kept = closes.filter(({ t }) => t >= from);
  const before = closes[closes.length - kept.length - 1];
  const base = before ? { t: dayEnd(before.t, dayOf), value: before.value } : first;

  const equityBook = equityBookFor(book, model);
  const money = equityBook === book ? series : equityBook && stitch(windows, window, equityBook);
  const moneyOfDay = followMoney(money, base.t);
  const oldest = curvesOf(windows, 'allTime', book)?.pnlHistory[0]?.[0] ?? first.t;
  const rows = kept.map(({ t: dayMs, value: close }, index): Row => {
    const { stake = null, ...figures } = moneyOfDay(dayEnd(dayMs, dayOf));
    const previous = kept[index - 1] ?? before;
    const begin = oldest < first.t ? first.t : dayMs;
    return {
      dayMs,
      fromMs: previous ? dayEnd(previous.t, dayOf) : begin,
      pnl: dSub(close, kept[index - 1]?.value ?? base.value),
      cum: dSub(close, base.value),
      stake: window === 'allTime' ? null : stake,
      ...figures,
    };
  });

  return rows.map(({ dayMs, fromMs, pnl, cum, stake, equity, netTransfer }) => ({
    dayMs,
    fromMs,
    pnl: dStr(pnl),
    cum: dStr(cum),
    cumPct: stake && supportedPct(cum, stake),
    equity,
    netTransfer,
  }));
}

export interface DaySummary {
  totalProfit: string;
  /** Positive. */
  totalLoss: string;
  net: string;
  winningDays: number;
  losingDays: number;
  breakevenDays: number;
}

export function summarizeDays(days: readonly Pick<DailyResult, 'pnl'>[]): DaySummary {
  const results = days.map(({ pnl }) => dec(pnl));
  const won = results.filter((pnl) => dSign(pnl) > 0);
  const lost = results.filter((pnl) => dSign(pnl) < 0);
  const profit = won.reduce(dAdd, ZERO);
  const loss = dNeg(lost.reduce(dAdd, ZERO));
  return {
    totalProfit: dStr(profit),
    totalLoss: dStr(loss),
    net: dStr(dSub(profit, loss)),
    winningDays: won.length,
    losingDays: lost.length,
    breakevenDays: results.length - won.length - lost.length,
  };
}

/** The last value of each day, under the day's start. A sample at midnight closes the day before. */
function closesByDay(pnl: readonly Sample[], dayOf: DayOf): Sample[] {
  const closes = new Map<number, ExactDecimal>();
  // The very first one closes nothing: it counts for its own day.
  pnl.forEach(({ t, value }, index) => closes.set(dayOf(index === 0 ? t : t - 1), value));
  return [...closes].map(([t, value]) => ({ t, value }));
}

function firstOfLastDays(closes: readonly Sample[], lastDays: number, dayOf: DayOf): number {
  let day = closes.at(-1)!.t;
  for (let count = 1; count < lastDays; count += 1) day = dayOf(day - 1);
  return day;
}

type DayMoney = Pick<Row, 'equity' | 'netTransfer'> & { stake?: ExactDecimal };

/** Answers one day after the other, by their ends. */
function followMoney(money: PnlSeries | null, from: number): (end: number) => DayMoney {
  const start = money && sampleAt(money.equity, from);
  if (!start) return () => ({ equity: null, netTransfer: null });
  const flows = flowsOf(money).filter(({ t }) => t > from);
  let next = 0;
  let stake = start.value;
  return (end) => {
    let transfer = ZERO;
    for (; next < flows.length && flows[next]!.t <= end; next += 1) {
      const { value } = flows[next]!;
      transfer = dAdd(transfer, value);
      if (dSign(value) > 0) stake = dAdd(stake, value);
    }
    const equity = sampleAt(money.equity, end)!.value;
    return { equity: dStr(equity), netTransfer: dStr(transfer), stake };
  };
}

interface MidnightFrame {
  book: PnlBook;
  /** From the profit of a lifetime to that of the closes. */
  offset: ExactDecimal;
  dayOf: DayOf;
}

/** A day closes with what was there at its end, where that is known, and not with its last sample. */
function withMidnights(
  closes: readonly Sample[],
  boundaries: readonly PnlDayBoundary[],
  { book, offset, dayOf }: MidnightFrame,
): Sample[] {
  // Of several for one day the last counts.
  const byDay = new Map(boundaries.map((boundary) => [boundary.dayStartMs, boundary[book]]));
  return closes.map((close, index) => {
    const next = closes[index + 1];
    const value = next && close.t === dayOf(next.t - 1) && byDay.get(next.t);
    return value ? { t: close.t, value: dAdd(dec(value), offset) } : close;
  });
}
