import { useLayoutEffect, useRef, type RefObject } from 'react';
import { useAuth } from '@/auth/authContext';
import type { Identity } from './orderOwner';

/** Whoever is signed in at the moment of reading, also for a flow that outlives its screen. */
export function useLiveIdentity(): RefObject<Identity> {
  const { walletAddress: wallet, subject } = useAuth();
  const live = useRef<Identity>({});
  useLayoutEffect(() => {
    live.current = { wallet, subject };
  }, [wallet, subject]);
  return live;
}
