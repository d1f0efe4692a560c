import { currentIntentSessionGeneration } from '@/core/intentSession';
import { getAgentKeyScope } from '@/signing/keys/agentKeyScope';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { IntentSessionChangedError } from '../posting/venueErrors';

/** Who is signed in. */
export interface Identity {
  wallet?: string;
  subject?: string;
}

/** Who it was that confirmed a close, a cancel or a change of stops. */
export interface ExitOwner extends Identity {
  generation: number;
}

/** Where a flow may make a key, or only use the one that it finds. */
export type ExitKeyPolicy = 'approve' | 'existing-only';

export const NO_DEVICE_KEY_MSG =
  'This device has no approved trading key — nothing was signed. Authorize trading on this device first.';

/** Has to follow every wait of a flow that has posted nothing yet. */
export function assertIntentSessionUnchanged(generation: number): void {
  if (generation !== currentIntentSessionGeneration()) throw new IntentSessionChangedError();
}

/** Nobody closes the positions of somebody else because a dialog outlived a sign-out. */
export function assertExitOwner(owner: ExitOwner | undefined, live: Identity): void {
  if (!owner) return;
  assertIntentSessionUnchanged(owner.generation);
  const scope = getAgentKeyScope();
  const isSame =
    live.wallet === owner.wallet &&
    live.subject === owner.subject &&
    (!scope ||
      (sameAddress(scope.wallet, owner.wallet) && scope.subject === owner.subject?.trim()));
  if (!isSame) throw new IntentSessionChangedError();
}

export async function ensureExitKey(
  policy: ExitKeyPolicy,
  ensureAgent: (assertStillOwner: () => void) => Promise<void>,
  assertStillOwner: () => void,
): Promise<void> {
  if (policy !== 'existing-only') return ensureAgent(assertStillOwner);
  if (!(await getAgentWalletStore().hasKey())) throw new Error(NO_DEVICE_KEY_MSG);
}

const sameAddress = (a: string, b = ''): boolean =>
  a.trim().toLowerCase() === b.trim().toLowerCase();
