import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { watchStopsLeftOpen } from './watchMissingStop';

/** Once for each wallet that signs in. */
export function useStopsLeftOpen(): void {
  const { walletAddress } = useAuth();
  useEffect(() => {
    if (walletAddress) void watchStopsLeftOpen(walletAddress);
  }, [walletAddress]);
}
