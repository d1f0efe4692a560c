import { errors } from '@/i18n/en/qel/errors';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { ensureKey, type AgentSession } from '../session/agentSession';

/** Where a flow may make a key, or only use the one that it finds. */
export type ExitKeyPolicy = 'approve' | 'existing-only';

export const NO_DEVICE_KEY_MSG = errors.deviceKeyMissing;

export async function ensureExitKey(policy: ExitKeyPolicy, session: AgentSession): Promise<void> {
  if (policy !== 'existing-only') return ensureKey(session);
  if (!(await getAgentWalletStore().hasKey())) throw new Error(NO_DEVICE_KEY_MSG);
}
