import { useQuery } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { answerOf, api } from '@/core/backend/api';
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
    queryFn: () => readForSession('orders', () => answerOf(api.GET('/v1/orders'))),
    enabled,
    refetchInterval: POLL_MS,
  });
  const data = useMergedOrders(query.data, query.dataUpdatedAt, walletAddress);
  const isAnswered = useServerAnswered('orders');
  return { ...query, data, serverAnswered: query.data !== undefined && isAnswered };
}
