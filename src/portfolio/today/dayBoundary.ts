import { dAdd, dec, dStr, dSub } from '@/lib/exactDecimal';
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

/**
 * The other way round: how much had been earned between a sample and a midnight of which `account`
 * is known. The venue thins out its samples, so the last one before that midnight may change.
 */
export function earnedBefore(
  windows: PortfolioWindows,
  sampleMs: number,
  { account }: PnlDayBoundary,
): string | null {
  const atSample = account === null ? null : lifetimePnlAt(windows, 'account', sampleMs);
  return atSample && dStr(dSub(dec(account!), atSample));
}
