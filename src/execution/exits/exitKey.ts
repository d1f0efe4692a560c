import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import type { EnsureAgent } from '../session/agentSession';

/** Where a flow may make a key, or only use the one that it finds. */
export type ExitKeyPolicy = 'approve' | 'existing-only';

export const NO_DEVICE_KEY_MSG =
  'This device has no approved trading key — nothing was signed. Authorize trading on this device first.';

export async function ensureExitKey(
  policy: ExitKeyPolicy,
  ensureAgent: EnsureAgent,
  assertStillOwner: () => void,
): Promise<void> {
  if (policy !== 'existing-only') return ensureAgent(assertStillOwner);
  if (!(await getAgentWalletStore().hasKey())) throw new Error(NO_DEVICE_KEY_MSG);
}
