import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/api';
import { queryKeys } from '@/core/queryKeys';

const POLL_MS = 30_000;

/** The market catalogue. */
export const useMarkets = () =>
  useQuery({
    queryKey: queryKeys.markets,
    queryFn: () => answerOf(api.GET('/v1/markets')),
    refetchInterval: POLL_MS,
  });
