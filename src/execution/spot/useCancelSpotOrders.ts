import { useMutation } from '@tanstack/react-query';
import { invalidate } from '@/core/queryClient';
import { queryKeys } from '@/core/queryKeys';
import { useExitSession } from '../exits/useExitSession';
import { cancelSpotOrders, type SpotCancelRequest } from './cancelSpotOrders';

/** Cancels spot orders with one signature. */
export function useCancelSpotOrders() {
  const openSession = useExitSession();
  return useMutation({
    mutationFn: async (request: SpotCancelRequest) => cancelSpotOrders(request, openSession()),
    // Also after a failure: the orders may be gone.
    onSettled: () => invalidate(queryKeys.spotOrders),
  });
}
