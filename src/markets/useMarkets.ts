import { queryOptions, useQuery } from '@tanstack/react-query';
import { api, listOf } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { visibleName } from '@/lib/visibleName';

const POLL_MS = 30_000;

export const marketsQuery = queryOptions({
  queryKey: queryKeys.markets,
  queryFn: fetchMarkets,
  refetchInterval: POLL_MS,
});

/** The market catalogue. */
export const useMarkets = () => useQuery(marketsQuery);

/** A market is traded by its name: one with unseen signs in it would pass for another. */
async function fetchMarkets() {
  const markets = await listOf(api.GET('/v1/markets'));
  return markets.filter(({ symbol }) => visibleName(symbol) === symbol);
}
