import { assertExitOwner, type ExitOwner } from './exitOwner';
import { orderOwner } from '../order/orderOwner';
import { useEnsureExitAgent } from './useEnsureExitAgent';
import { useLiveIdentity } from '../useLiveIdentity';
import type { ExitSession } from './submitBulkAction';

/**
 * Call what it answers when the user has confirmed.
 * @param confirmed whoever was asked, where a dialog may have outlived a sign-out
 */
export function useExitSession(): (confirmed?: ExitOwner) => ExitSession {
  const live = useLiveIdentity();
  const ensureAgent = useEnsureExitAgent();
  return (confirmed) => {
    assertExitOwner(confirmed, live.current);
    return { owner: orderOwner(live), ensureAgent };
  };
}
