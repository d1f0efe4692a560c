import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { ensureKey, type AgentSession } from '../session/agentSession';

/** Where a flow may make a key, or only use the one that it finds. */
export type ExitKeyPolicy = 'approve' | 'existing-only';

export const NO_DEVICE_KEY_MSG =
  'This device has no approved trading key — nothing was signed. Authorize trading on this device first.';

export async function ensureExitKey(policy: ExitKeyPolicy, session: AgentSession): Promise<void> {
  if (policy !== 'existing-only') return ensureKey(session);
  if (!(await getAgentWalletStore().hasKey())) throw new Error(NO_DEVICE_KEY_MSG);
}
