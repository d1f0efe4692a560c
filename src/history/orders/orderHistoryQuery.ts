import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { sessionWatch } from '@/core/intentSession';
import { accountUnchangedSince, connection } from '@/venue/connection/connection';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { fetchHistoricalOrders } from '@/venue/userAccount';
import { keepOrders, readKeptOrders } from './keptOrders';

export const ORDER_HISTORY_KEY = ['venue', 'historicalOrders'] as const;

const REREAD_EVERY_MS = 20_000;
/** Not every change on a builder dex is announced. */
const SURE_FOR_MS = 120_000;

const keyFor = (user: string) => [...ORDER_HISTORY_KEY, user] as const;

interface ReadOrders {
  changes: HistoricalOrder[];
  /** When the venue was asked, in epoch milliseconds; null for what an earlier start has read. */
  askedAt: number | null;
}

/**
 * The newest changes of the user's orders. A read weighs a tenth of what the venue allows in a
 * minute, so it is asked again only once something may have happened.
 */
export const orderHistoryQuery = (user: string) =>
  queryOptions({
    queryKey: keyFor(user),
    async queryFn({ signal, queryKey }): Promise<ReadOrders> {
      const known = queryClient.getQueryData<ReadOrders>(queryKey);
      const askedAt = connection.time.now();
      const knownAt = known?.askedAt ?? null;
      if (known && knownAt !== null && askedAt - knownAt < SURE_FOR_MS) {
        if (accountUnchangedSince(user, knownAt)) return known;
      }
      const isSameUser = sessionWatch();
      const expectedRows = known ? undefined : await showKeptOrders(user, isSameUser);
      const priority = knownAt === null ? 'essential' : 'deferrable';
      const changes = await fetchHistoricalOrders(user, { signal, priority, expectedRows });
      if (isSameUser()) void keepOrders(user, changes);
      return { changes, askedAt };
    },
    // Whoever comes asks: it costs nothing where nothing has happened.
    staleTime: 0,
    refetchInterval: REREAD_EVERY_MS,
  });

/**
 * At a second start within a minute the venue may have no room for the read, and it waits. Answers
 * how many there were.
 */
async function showKeptOrders(
  user: string,
  isSameUser: () => boolean,
): Promise<number | undefined> {
  const kept = await readKeptOrders(user);
  if (!kept || !isSameUser()) return undefined;
  const { changes, count } = kept;
  queryClient.setQueryData<ReadOrders>(
    keyFor(user),
    (known) => known ?? { changes, askedAt: null },
  );
  return count;
}
