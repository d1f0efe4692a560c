import { queryOptions } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { accountUnchangedSince, connection } from '@/venue/connection/connection';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { fetchHistoricalOrders } from '@/venue/userAccount';

export const ORDER_HISTORY_KEY = ['venue', 'historicalOrders'] as const;

const REREAD_EVERY_MS = 20_000;
/** Not every change on a builder dex is announced. */
const SURE_FOR_MS = 120_000;

interface ReadOrders {
  changes: HistoricalOrder[];
  /** When the venue was asked, in epoch milliseconds. */
  askedAt: number;
}

/**
 * The newest changes of the user's orders. A read weighs a tenth of what the venue allows in a
 * minute, so it is asked again only once something may have happened.
 */
export const orderHistoryQuery = (user: string) =>
  queryOptions({
    queryKey: [...ORDER_HISTORY_KEY, user],
    async queryFn({ signal, queryKey }): Promise<ReadOrders> {
      const known = queryClient.getQueryData<ReadOrders>(queryKey);
      const askedAt = connection.time.now();
      if (known && askedAt - known.askedAt < SURE_FOR_MS) {
        if (accountUnchangedSince(user, known.askedAt)) return known;
      }
      const priority = known ? 'deferrable' : 'essential';
      return { changes: await fetchHistoricalOrders(user, { signal, priority }), askedAt };
    },
    select: changesOf,
    // Whoever comes asks: it costs nothing where nothing has happened.
    staleTime: 0,
    refetchInterval: REREAD_EVERY_MS,
  });

const changesOf = ({ changes }: ReadOrders): HistoricalOrder[] => changes;
