import { useMutation } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useOrderSession } from '../permission/useOrderSession';
import { cancelSpotOrders, type SpotCancelRequest } from './cancelSpotOrders';

/** Cancels spot orders with one signature. */
export function useCancelSpotOrders() {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (request: SpotCancelRequest) => {
      if (!walletAddress) throw new Error('Sign in to cancel orders.');
      return cancelSpotOrders(request, openSession());
    },
    // Also after a failure: the orders may be gone.
    onSettled: () => invalidate(queryKeys.spotOrders),
  });
}
