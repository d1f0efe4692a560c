import { useAuth } from '@/auth/authContext';
import { useEnsureExitAgent } from '../permission/useEnsureExitAgent';
import type { OrderSession } from './agentSession';
import { orderOwner } from './orderOwner';
import { useLiveIdentity } from './useLiveIdentity';

/** Call what it answers when the user has confirmed: whoever is signed in then owns the order. */
export function useOrderSession(): () => OrderSession {
  const { signTypedData } = useAuth();
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return () => ({ owner: orderOwner(live), signTypedData, ensureAgent });
}
