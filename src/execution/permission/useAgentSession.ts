import type { AgentSession } from '../session/agentSession';
import { assertExitOwner, type ExitOwner } from '../session/exitOwner';
import { orderOwner } from '../session/orderOwner';
import { useLiveIdentity } from '../session/useLiveIdentity';
import { useEnsureExitAgent } from './useEnsureExitAgent';

/**
 * Call what it answers when the user has confirmed.
 * @param confirmed whoever was asked, where a dialog may have outlived a sign-out
 */
export function useAgentSession(): (confirmed?: ExitOwner) => AgentSession {
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return (confirmed) => {
    assertExitOwner(confirmed, live.current);
    return { owner: orderOwner(live), ensureAgent };
  };
}
