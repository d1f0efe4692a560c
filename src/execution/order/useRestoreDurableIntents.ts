import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { restoreDurableIntents } from './restoreDurableIntents';

/** Once for each wallet that signs in. */
export function useRestoreDurableIntents(): void {
  const { walletAddress } = useAuth();
  useEffect(() => {
    if (!walletAddress) return;
    let isWanted = true;
    void restoreDurableIntents(walletAddress, () => isWanted);
    return () => {
      isWanted = false;
    };
  }, [walletAddress]);
}
