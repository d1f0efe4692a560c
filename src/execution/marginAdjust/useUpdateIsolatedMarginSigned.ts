import { useMutation } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { useOrderSession } from '../permission/useOrderSession';
import { updateIsolatedMargin, type IsolatedMarginChange } from './updateIsolatedMargin';

export function useUpdateIsolatedMarginSigned() {
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async (change: IsolatedMarginChange) => {
      if (!walletAddress) throw new Error('No linked wallet — sign in again to adjust margin.');
      await updateIsolatedMargin(change, openSession());
    },
  });
}
