import { useMutation } from '@tanstack/react-query';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useOrderSession } from '../permission/useOrderSession';
import type { OrderRef } from './cancelledOrders';
import { cancelOrder } from './cancelOrder';

export function useCancelSignedOrder() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (order: OrderRef) => cancelOrder(order, openSession()),
    // Also after a failure: the order may be gone.
    onSettled: () => invalidate(queryKeys.orders, queryKeys.positions),
  });
}
