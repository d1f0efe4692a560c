import { hashKey, queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { connection } from '@/venue/connection/connection';
import type { UserFill } from '@/venue/history/fills';
import {
  fetchUserFillsHistory,
  fetchUserFillsSince,
  peekToldFills,
  streamBegun,
  subscribeNewFills,
  toldFillsCount,
} from '@/venue/userAccount';
import { withNewFills } from './withNewFills';

/** How soon a list is read again that the stream does not keep up. */
const SILENT_STREAM_REFRESH_MS = 60_000;

const keyFor = (user: string) => [...queryKeys.fillHistory, user] as const;

/**
 * The user's newest fills, the newest first. A whole read weighs a tenth of what the venue allows
 * in a minute, so the stream keeps the list up: whoever asks for it again gets it as it stands.
 * The venue is asked only when something may be missing, and for that alone.
 */
export const fillHistoryQuery = (user: string) =>
  queryOptions({
    queryKey: keyFor(user),
    queryFn: ({ signal }) => historyOf(user).read(signal),
    refetchInterval: SILENT_STREAM_REFRESH_MS,
    gcTime: Infinity,
  });

interface FollowedHistory {
  read(signal: AbortSignal): Promise<UserFill[]>;
}

const followed = new Map<string, FollowedHistory>();

function historyOf(user: string): FollowedHistory {
  const history = followed.get(user) ?? followHistory(user, () => followed.delete(user));
  followed.set(user, history);
  return history;
}

/** Adds to the list in the cache for as long as it is there. */
function followHistory(user: string, onEnd: () => void): FollowedHistory {
  const queryKey = keyFor(user);
  const peek = () => queryClient.getQueryData<UserFill[]>(queryKey);
  /** For each read on its way what its answer may not know yet. */
  const heardMeanwhile = new Set<UserFill[]>();
  /** The time of the newest fill that a read has brought: none before it is missing. */
  let readUpTo = 0;
  let readAt = -Infinity;
  let misses = 0;
  let missesAtRead = 0;

  const endStream = subscribeNewFills(user, {
    onFills(fills) {
      heardMeanwhile.forEach((heard) => heard.push(...fills));
      queryClient.setQueryData<UserFill[]>(queryKey, (list) => list && withNewFills(list, fills));
    },
    onMissed() {
      misses += 1;
      void queryClient.invalidateQueries({ queryKey });
    },
  });
  const endWatch = queryClient.getQueryCache().subscribe(({ type, query }) => {
    if (type !== 'removed' || query.queryHash !== hashKey(queryKey)) return;
    endStream();
    endWatch();
    onEnd();
  });

  /** Nothing has happened since it was read that the stream did not tell. */
  function isWhole(): boolean {
    const liveSince = connection.accountEventsLiveSince(user);
    return misses === missesAtRead && liveSince !== null && liveSince <= readAt;
  }

  /** What has happened since the last read, in the list; null when it is more than one answer. */
  async function readOn(known: UserFill[], signal: AbortSignal): Promise<UserFill[] | null> {
    const options = { signal, priority: 'deferrable' } as const;
    const { fills, complete } = await fetchUserFillsSince(user, readUpTo, options);
    if (!complete) return null;
    readUpTo = fills.at(-1)?.time ?? readUpTo;
    return withNewFills(peek() ?? known, fills.reverse());
  }

  async function readWhole(signal: AbortSignal): Promise<UserFill[]> {
    await streamBegun(user);
    const told = peekToldFills(user);
    if (told) {
      const fills = withNewFills(told.first, told.since);
      readUpTo = fills[0]?.time ?? 0;
      return fills;
    }
    const heard: UserFill[] = [];
    heardMeanwhile.add(heard);
    try {
      const fills = await fetchUserFillsHistory(user, {
        signal,
        priority: 'essential',
        expectedRows: toldFillsCount(user),
      });
      readUpTo = fills[0]?.time ?? 0;
      return withNewFills(fills, heard);
    } finally {
      heardMeanwhile.delete(heard);
    }
  }

  return {
    async read(signal) {
      const known = peek();
      if (known && isWhole()) return known;
      const begun = { at: connection.time.now(), misses };
      const list = (known && (await readOn(known, signal))) ?? (await readWhole(signal));
      readAt = begun.at;
      missesAtRead = begun.misses;
      return list;
    },
  };
}
