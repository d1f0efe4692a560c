import { useEffect, useSyncExternalStore } from 'react';
import { useAuth } from '@/auth/authContext';
import type { DurableOrderIntent } from './orderIntent';
import { getPendingIntent, hydratePendingIntents, subscribePendingIntents } from './pendingIntents';

/** The order of a surface whose outcome is open, also one that an earlier run of the app has left. */
export function usePendingIntent(surface: string): DurableOrderIntent | undefined {
  const { walletAddress } = useAuth();
  useEffect(() => {
    hydratePendingIntents(walletAddress).catch(() => {}); // the next order tells of the failure
  }, [walletAddress]);
  return useSyncExternalStore(subscribePendingIntents, () => getPendingIntent(surface));
}
