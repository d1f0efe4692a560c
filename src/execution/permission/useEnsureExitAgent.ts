import { hasApprovedKey } from './agentApproval';
import { useApproveAgent } from './useApproveAgent';

/**
 * Makes sure that there is a key to trade with. Should the venue have forgotten it, its refusal says
 * so (`submitWithAgent`).
 */
export function useEnsureExitAgent() {
  const { mutateAsync: approveAgent } = useApproveAgent();
  return async (assertStillOwner?: () => void): Promise<void> => {
    if (await hasApprovedKey()) return;
    assertStillOwner?.();
    await approveAgent(assertStillOwner);
  };
}
