import { useCallback, useEffect } from 'react';
import { connection } from '@/venue/connection/connection';
import type { TwapHistoryRow, TwapSliceFill, TwapState } from '@/venue/history/twap';
import { useHeldStore } from '@/venue/screen/useHeldStore';
import { userAccount } from '@/venue/userAccount';
import { withUnlisted } from '../twapRows';
import { joinLanes, twapLanes, type RunningTwaps } from './runningTwaps';
import { createTwapFeeds, type TwapFeeds, type TwapRecords } from './twapFeeds';

const feedsFor = (user: string) => createTwapFeeds(user, { account: userAccount, connection });

const NOBODYS = feedsFor('');
let owned = { user: '', feeds: NOBODYS };

/** What one user has traded goes when the next one asks. */
export function twapFeedsOf(user: string | undefined): TwapFeeds {
  if (!user) return NOBODYS;
  const key = user.toLowerCase();
  if (owned.user !== key) owned = { user: key, feeds: feedsFor(key) };
  return owned.feeds;
}

/** The TWAPs that run on these dexes. */
export function useTwapStates(user: string | undefined, dexes: readonly string[]): RunningTwaps {
  const feed = useFollowedLanes(user, dexes);
  const lanes = useHeldStore(feed.lanes.subscribe, feed.lanes.getState, { scope: user });
  return joinLanes(lanes, dexes);
}

/** How many run; null while that is not known. For whom nothing else of them matters. */
export function useTwapCount(user: string | undefined, dexes: readonly string[]): number | null {
  const feed = useFollowedLanes(user, dexes);
  const subscribe = useCallback(
    (listener: () => void) => {
      const ends = [feed.lanes.subscribe(listener), feed.history.subscribe(listener)];
      return () => ends.forEach((end) => end());
    },
    [feed],
  );
  return useHeldStore(subscribe, () => peekTwaps(user, dexes)?.length ?? null, { scope: user });
}

/** Those that run, while somebody follows them; null while that is not known. */
export function peekTwaps(
  user: string | undefined,
  dexes: readonly string[],
): readonly TwapState[] | null {
  const { lanes, history } = twapFeedsOf(user);
  const { data, answered } = joinLanes(lanes.getState(), dexes);
  if (answered) return data;
  const { rows, isAnswered } = history.getState();
  return isAnswered ? withUnlisted(data, rows) : null;
}

export function useTwapHistory(user: string | undefined): TwapRecords<TwapHistoryRow> {
  const feed = twapFeedsOf(user);
  useEffect(() => (user ? feed.followHistory() : undefined), [feed, user]);
  return useHeldStore(feed.history.subscribe, feed.history.getState, { scope: user });
}

export function useTwapSliceFills(user: string | undefined): TwapRecords<TwapSliceFill> {
  const feed = twapFeedsOf(user);
  useEffect(() => (user ? feed.followSlices() : undefined), [feed, user]);
  return useHeldStore(feed.slices.subscribe, feed.slices.getState, { scope: user });
}

function useFollowedLanes(user: string | undefined, dexes: readonly string[]): TwapFeeds {
  const feed = twapFeedsOf(user);
  const names = twapLanes(dexes).join();
  useEffect(() => {
    if (!user) return undefined;
    const ends = names.split(',').map(feed.followLane);
    return () => ends.forEach((end) => end());
  }, [feed, user, names]);
  return feed;
}
