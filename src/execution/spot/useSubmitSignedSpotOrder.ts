import { useMutation } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { useOrderSession } from '../permission/useOrderSession';
import { submitSignedSpotOrder, type SpotOrderRequest } from './submitSignedSpotOrder';

/** Places one spot order. */
export function useSubmitSignedSpotOrder() {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (request: SpotOrderRequest) => {
      if (!walletAddress) throw new Error('Sign in to place an order.');
      return submitSignedSpotOrder(request, openSession());
    },
  });
}
