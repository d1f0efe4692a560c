import { dAdd, dec, dStr } from '@/lib/exactDecimal';
import type { PnlDayBoundary } from '@/portfolio/periods/pnlDayBoundary';
import { lifetimePnlAt, type PnlBook } from '@/portfolio/periods/pnlSeries';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import type { TodayBasis } from './todayBasis';

/** What the account had earned at midnight; null where that cannot be told to the cent. */
export function dayBoundary(
  windows: PortfolioWindows,
  sampleMs: number,
  dayStartMs: number,
  { perps: perpsPart, takenOut }: TodayBasis,
): PnlDayBoundary | null {
  if (!perpsPart.exact || sampleMs > dayStartMs) return null;
  const atMidnight = (book: PnlBook, since: string) => {
    const atSample = lifetimePnlAt(windows, book, sampleMs);
    return atSample && dStr(dAdd(atSample, dec(since)));
  };
  const perps = atMidnight('perps', perpsPart.takenOut);
  const account = atMidnight('account', takenOut);
  return perps === null && account === null ? null : { dayStartMs, perps, account };
}
