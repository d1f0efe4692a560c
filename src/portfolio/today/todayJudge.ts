import { clock } from '@/platform/clock';
import { forgetPnlDayBoundary, rememberPnlDayBoundary } from '@/portfolio/periods/dayBoundaries';
import { userAccount } from '@/venue/userAccount';
import { createTodayJudge, type TodayCase } from './createTodayJudge';
import { dayBoundary } from './dayBoundary';
import { readBasis } from './readBasis';
import type { TodayBasis } from './todayBasis';

/** The one that all screens share. */
export const todayJudge = createTodayJudge({
  now: clock.now,
  read: (todayCase) => readBasis(userAccount, todayCase),
  onJudged: rememberJudgement,
});

function rememberJudgement({ wallet, probe, history }: TodayCase, basis: TodayBasis): void {
  const { sampleMs, dayStartMs } = probe;
  const boundary = dayBoundary(history.portfolio, sampleMs, dayStartMs, basis);
  if (boundary) rememberPnlDayBoundary(wallet, boundary);
  else if (!basis.perps.exact && basis.perps.why === 'not-flat-at-midnight') {
    forgetPnlDayBoundary(wallet, dayStartMs);
  }
}
