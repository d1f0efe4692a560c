import { createLastKnown } from '@/portfolio/lastKnown';

export interface TodayFigures {
  /** In USDC. */
  pnl: number | null;
  pct: number | null;
  /** They run from local midnight, not from the venue's last sample before it. */
  fromMidnight: boolean;
}

/** What was last shown, by wallet and day: it stays while midnight is being judged. */
export const lastToday = createLastKnown<TodayFigures>();
