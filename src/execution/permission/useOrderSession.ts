import { useAuth } from '@/auth/authContext';
import type { OrderSession } from '../session/agentSession';
import { orderOwner } from '../session/orderOwner';
import { useLiveIdentity } from '../session/useLiveIdentity';
import { useEnsureExitAgent } from './useEnsureExitAgent';

/** Call what it answers when the user has confirmed: whoever is signed in then owns the order. */
export function useOrderSession(): () => OrderSession {
  const { signTypedData } = useAuth();
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return () => ({ owner: orderOwner(live), signTypedData, ensureAgent });
}
