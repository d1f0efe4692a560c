import { createLastKnown } from '@/portfolio/lastKnown';

export interface TodayNumbers {
  /** In USDC. */
  pnl: number | null;
  pct: number | null;
  /** They run from local midnight, not from the venue's last sample before it. */
  fromMidnight: boolean;
}

const figures = createLastKnown<TodayNumbers & { accountAt: number }>();

/** What was last shown, by wallet and day: it stays while today cannot be told. */
export const lastToday = {
  /**
   * Answers these figures, else the last ones. A page behind another one has the account as it saw
   * it last, so older figures than those that are known are not remembered.
   * @param accountAt when the account was read on which they rest
   */
  keep(key: string, now: TodayNumbers | null, accountAt: number): TodayNumbers | null {
    const known = figures.keep(key, null);
    if (now && accountAt >= (known?.accountAt ?? 0)) figures.keep(key, { ...now, accountAt });
    return now ?? known;
  },
  forget: figures.forget,
};
