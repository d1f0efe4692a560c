import { useQuery } from '@tanstack/react-query';
import { api, listOf } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { readForSession } from '@/core/backend/serverAnswers';
import { useServerAnswered } from '@/core/backend/useServerAnswered';
import { queryKeys } from '@/core/cache/queryKeys';
import { useMergedPositions } from '@/core/overlay/useOverlay';

const POLL_MS = 10_000;

/**
 * The user's positions, with those that were opened a moment ago. An empty list means that there
 * are none only when `serverAnswered` is true.
 */
export function usePositions(enabled: boolean) {
  const query = useQuery({
    queryKey: queryKeys.positions,
    queryFn: () =>
      readForSession('positions', () => listOf(api.GET('/v1/positions'), 'id', 'symbol')),
    enabled,
    refetchInterval: POLL_MS,
  });
  const data = useMergedPositions(query.data, query.dataUpdatedAt);
  const isAnswered = useServerAnswered('positions');
  return {
    ...query,
    // Also while it is tried again: else a list would load anew with every poll.
    isError: isFailing(query),
    data,
    serverAnswered: query.data !== undefined && isAnswered,
  };
}
