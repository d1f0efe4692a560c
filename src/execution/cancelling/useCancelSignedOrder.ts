import { useMutation } from '@tanstack/react-query';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useAgentSession } from '../permission/useAgentSession';
import type { OrderRef } from './cancelledOrders';
import { cancelOrder } from './cancelOrder';

export function useCancelSignedOrder() {
  const openSession = useAgentSession();
  return useMutation({
    mutationFn: async (order: OrderRef) => cancelOrder(order, openSession()),
    // Also after a failure: the order may be gone.
    onSettled: () => invalidate(queryKeys.orders, queryKeys.positions),
  });
}
