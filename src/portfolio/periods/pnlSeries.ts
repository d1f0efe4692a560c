import { dAdd, dec, dSub, ZERO, type ExactDecimal } from '@/lib/exactDecimal';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { CurvePoint, PortfolioWindows } from '@/venue/account/portfolio';

/** The whole account, or its perpetuals alone. */
export type PnlBook = 'account' | 'perps';
export type PnlWindow = 'day' | 'week' | 'month' | 'allTime';

export const ACCOUNT_PNL_BOOK = 'account';

/** From the densest curve to the longest. */
export const PNL_WINDOWS = ['day', 'week', 'month', 'allTime'] as const;

export interface Sample {
  /** Epoch milliseconds. */
  t: number;
  value: ExactDecimal;
}

/** Both in rising time. `pnl` is cumulative. */
export interface PnlSeries {
  pnl: readonly Sample[];
  equity: readonly Sample[];
}

/** The curves under a window's name; undefined where the venue has sent none, or empty ones. */
export function curvesOf(windows: PortfolioWindows, window: PnlWindow, book: PnlBook) {
  const name = book === 'account' ? window : `perp${window[0]!.toUpperCase()}${window.slice(1)}`;
  const curves = windows.find(([each]) => each === name)?.[1];
  return curves && curves.pnlHistory.length + curves.accountValueHistory.length > 0
    ? curves
    : undefined;
}

/** Without curves of the perpetuals the whole account stands in. */
export const pnlBookFor = (
  windows: PortfolioWindows,
  window: PnlWindow,
  asked: PnlBook,
): PnlBook => (asked === 'perps' && curvesOf(windows, window, 'perps') ? 'perps' : 'account');

/** Whose value is what was put in; null where that cannot be told. */
export function equityBookFor(book: PnlBook, model: AccountMode): PnlBook | null {
  if (book === 'account') return 'account';
  if (model === 'standard') return 'perps';
  return model === 'unknown' ? null : 'account';
}

/**
 * The curves of a window, with whatever shorter and longer windows know of the same time: the
 * shorter ones are denser. Only curves that end at the same moment can be laid over each other.
 */
export function stitch(
  windows: PortfolioWindows,
  window: PnlWindow,
  book: PnlBook,
): PnlSeries | null {
  const asked = curvesOf(windows, window, book);
  if (!asked) return null;
  const from = Math.min(
    asked.pnlHistory[0]?.[0] ?? Infinity,
    asked.accountValueHistory[0]?.[0] ?? Infinity,
  );
  const all = PNL_WINDOWS.flatMap((each) => curvesOf(windows, each, book) ?? []);
  const pnlCurves = all.map(({ pnlHistory }) => pnlHistory);
  const equityCurves = all.map(({ accountValueHistory }) => accountValueHistory);
  return {
    pnl: laidOver(asked.pnlHistory, pnlCurves, from, { isRelative: true }),
    equity: laidOver(asked.accountValueHistory, equityCurves, from, { isRelative: false }),
  };
}

/** @param isRelative each curve counts from its own beginning */
function laidOver(
  asked: readonly CurvePoint[],
  curves: readonly (readonly CurvePoint[])[],
  from: number,
  { isRelative }: { isRelative: boolean },
): Sample[] {
  const end = asked.at(-1);
  const samples = new Map<number, ExactDecimal>();
  for (const curve of curves) {
    const last = curve.at(-1);
    if (!end || last?.[0] !== end[0]) continue;
    const offset = isRelative ? dSub(dec(end[1]), dec(last[1])) : ZERO;
    for (const [t, value] of curve) {
      if (t >= from && !samples.has(t)) samples.set(t, dAdd(dec(value), offset));
    }
  }
  return [...samples].map(([t, value]) => ({ t, value })).sort((one, other) => one.t - other.t);
}

/** Index of the last sample at or before a time; -1 when there is none. */
export function lastAtOrBefore(samples: readonly Sample[], time: number): number {
  let [low, high] = [0, samples.length];
  while (low < high) {
    const middle = (low + high) >> 1;
    if (samples[middle]!.t <= time) low = middle + 1;
    else high = middle;
  }
  return low - 1;
}

/** The same sample; the first one where none is that early. */
export const sampleAt = (samples: readonly Sample[], time: number): Sample | undefined =>
  samples[Math.max(0, lastAtOrBefore(samples, time))];

/** Money that came in (positive) or went out between two samples: what the profit does not explain. */
export function flowsOf({ pnl, equity }: PnlSeries): Sample[] {
  const equityAt = new Map(equity.map(({ t, value }) => [t, value]));
  const paired = pnl.flatMap(({ t, value }) => {
    const worth = equityAt.get(t);
    return worth ? [{ t, paidIn: dSub(worth, value) }] : [];
  });
  return paired
    .slice(1)
    .map(({ t, paidIn }, index) => ({ t, value: dSub(paidIn, paired[index]!.paidIn) }));
}

/** What the account has earned in its life up to a sample of exactly this time; else null. */
export function lifetimePnlAt(
  windows: PortfolioWindows,
  book: PnlBook,
  time: number,
): ExactDecimal | null {
  const samples = stitch(windows, 'allTime', book)?.pnl ?? [];
  const sample = samples[lastAtOrBefore(samples, time)];
  return sample?.t === time ? sample.value : null;
}
