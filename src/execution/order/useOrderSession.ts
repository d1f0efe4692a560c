import { useAuth } from '@/auth/authContext';
import { useEnsureExitAgent } from '../exits/useEnsureExitAgent';
import { useLiveIdentity } from '../useLiveIdentity';
import { orderOwner } from './orderOwner';
import type { OrderSession } from './submitSignedOrder';

/** Call what it answers when the user has confirmed: whoever is signed in then owns the order. */
export function useOrderSession(): () => OrderSession {
  const { signTypedData } = useAuth();
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return () => ({ owner: orderOwner(live), signTypedData, ensureAgent });
}
