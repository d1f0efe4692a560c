import { useAuth } from '@/auth/authContext';
import type { OrderSession } from '../session/agentSession';
import { assertExitOwner, type ExitOwner } from '../session/exitOwner';
import { orderOwner } from '../session/orderOwner';
import { useLiveIdentity } from '../session/useLiveIdentity';
import { useEnsureExitAgent } from './useEnsureExitAgent';

/**
 * Call what it answers when the user has confirmed: whoever is signed in then owns what follows.
 * @param confirmed whoever was asked, where a dialog may have outlived a sign-out
 */
export function useOrderSession(): (confirmed?: ExitOwner) => OrderSession {
  const { signTypedData } = useAuth();
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return (confirmed) => {
    assertExitOwner(confirmed, live.current);
    return { owner: orderOwner(live), signTypedData, ensureAgent };
  };
}
