import type { LeaderEvent } from '../../opening/useLeaderTrade';
import { isLeaderEligible } from '../builtIn/leaders';

/** What a move offers: the market of an open trade can still be entered. */
export const ctaFor = ({ kind }: Pick<LeaderEvent, 'kind'>): 'open_market' | 'none' =>
  kind === 'open' ? 'open_market' : 'none';

/** The moves of known leaders: first of those whom the user follows, then the latest first. */
export const buildFeedItems = (
  events: readonly LeaderEvent[],
  followed: Readonly<Record<string, boolean>> = {},
): LeaderEvent[] =>
  events
    .filter(({ wallet }) => isLeaderEligible(wallet))
    .sort(
      (one, other) =>
        Number(followed[other.wallet] === true) - Number(followed[one.wallet] === true) ||
        Date.parse(other.ts) - Date.parse(one.ts) ||
        0,
    );
