import { queryOptions, useQuery } from '@tanstack/react-query';
import { api, listOf } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';

const POLL_MS = 30_000;

export const marketsQuery = queryOptions({
  queryKey: queryKeys.markets,
  queryFn: () => listOf(api.GET('/v1/markets')),
  refetchInterval: POLL_MS,
});

/** The market catalogue. */
export const useMarkets = () => useQuery(marketsQuery);
