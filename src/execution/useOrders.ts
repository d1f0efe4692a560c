import { useQuery } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { api, listOf } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { readForSession } from '@/core/backend/serverAnswers';
import { useServerAnswered } from '@/core/backend/useServerAnswered';
import { queryKeys } from '@/core/cache/queryKeys';
import { useMergedOrders } from '@/core/overlay/useOverlay';

const POLL_MS = 10_000;

/**
 * The user's orders, with those placed a moment ago and without those just cancelled. An empty list
 * means that there are none only when `serverAnswered` is true.
 */
export function useOrders(enabled: boolean) {
  const { walletAddress } = useAuth();
  const query = useQuery({
    queryKey: queryKeys.orders,
    queryFn: () => readForSession('orders', () => listOf(api.GET('/v1/orders'), 'id', 'symbol')),
    enabled,
    refetchInterval: POLL_MS,
  });
  const data = useMergedOrders(query.data, query.dataUpdatedAt, walletAddress);
  const isAnswered = useServerAnswered('orders');
  return {
    ...query,
    // Also while it is tried again: else a list would load anew with every poll.
    isError: isFailing(query),
    data,
    serverAnswered: query.data !== undefined && isAnswered,
  };
}
