import { hasApprovedKey } from '../permission/agentApproval';
import { useApproveAgent } from '../permission/useApproveAgent';

/**
 * Makes sure that there is a key to close or cancel with. Should the venue have forgotten it, its
 * refusal says so (`healProvablyStaleAgent`).
 */
export function useEnsureExitAgent() {
  const { mutateAsync: approveAgent } = useApproveAgent();
  return async (assertStillOwner?: () => void): Promise<void> => {
    if (await hasApprovedKey()) return;
    assertStillOwner?.();
    await approveAgent(assertStillOwner);
  };
}
