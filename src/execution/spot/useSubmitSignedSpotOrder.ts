import { useMutation } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { useAgentSession } from '../permission/useAgentSession';
import { submitSignedSpotOrder, type SpotOrderRequest } from './submitSignedSpotOrder';

/** Places one spot order. */
export function useSubmitSignedSpotOrder() {
  const { walletAddress } = useAuth();
  const openSession = useAgentSession();
  return useMutation({
    mutationFn: async (request: SpotOrderRequest) => {
      if (!walletAddress) throw new Error('Sign in to place an order.');
      return submitSignedSpotOrder(request, openSession());
    },
  });
}
