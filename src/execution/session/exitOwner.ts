import { currentIntentSessionGeneration } from '@/core/intentSession';
import { getAgentKeyScope } from '@/signing/keys/agentKeyScope';
import { IntentSessionChangedError } from '../posting/venueErrors';
import type { Identity } from './orderOwner';

/** Who it was that confirmed a close, a cancel or a change of stops. */
export interface ExitOwner extends Identity {
  generation: number;
}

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

const sameAddress = (a: string, b = ''): boolean =>
  a.trim().toLowerCase() === b.trim().toLowerCase();
