import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { watchReplacedOrders } from './watchReplacedOrders';

/** Once for each wallet that signs in. */
export function useReplacedOrders(): void {
  const { walletAddress } = useAuth();
  useEffect(() => {
    if (walletAddress) void watchReplacedOrders(walletAddress);
  }, [walletAddress]);
}
