import { useEnsureExitAgent } from '../permission/useEnsureExitAgent';
import type { AgentSession } from './agentSession';
import { assertExitOwner, type ExitOwner } from './exitOwner';
import { orderOwner } from './orderOwner';
import { useLiveIdentity } from './useLiveIdentity';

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
