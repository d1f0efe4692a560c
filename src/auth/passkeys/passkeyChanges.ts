import { answerOf, api, VorloApiError } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import { isRecord } from '@/lib/record';
import { loadFailureKind } from '@/ui/loading/loadFailure';
import { proveIdentity } from '../identity/confirmIdentity';
import { passkeyAssertionGate } from '../identity/passkeyGate';
import { isPasskeyCancelError, type PasskeySurface } from '../identity/passkeySurface';
import { holdActive, publishWithdrawalHold, readWithdrawalHold } from '../identity/withdrawalHold';

/** Something failed, and nobody knows that nothing has changed. Its `cause` says what failed. */
export class PasskeyInDoubtError extends Error {
  constructor(cause: unknown) {
    super('The change of the passkey may have gone through in part.', { cause });
  }
}

/**
 * Answers whether there is a new one; not when its owner has changed their mind. A new passkey opens
 * the way to the money, so whoever adds it first proves what a withdrawal would ask for.
 * @param prompt what the device's own lock says it is asked for
 */
export async function addPasskeyAsOwner(surface: PasskeySurface, prompt: string): Promise<boolean> {
  const isSameUser = sessionWatch();
  if (!(await proveIdentity(prompt)) || !isSameUser()) return false;
  const link = await surface.addPasskey();
  if (link.linked) return true;
  if (isPasskeyCancelError(link.error)) return false;
  // The answer may have been lost after the passkey was linked.
  const ids = await surface.readAgain();
  if (!ids) throw new PasskeyInDoubtError(link.error);
  if (ids.some((id) => !surface.credentialIds.includes(id))) return true;
  throw isLost(link.error) ? new PasskeyInDoubtError(link.error) : link.error;
}

/**
 * The request may still be on its way, or at work behind a gateway that has given up: one look that
 * finds nothing changed proves nothing.
 */
function isLost(error: unknown): boolean {
  const failure = loadFailureKind(error);
  return failure.kind === 'http'
    ? failure.status >= 500
    : ['network', 'timeout', 'server'].includes(failure.kind);
}

export type PasskeyRemovalResult =
  | { removed: false; reason: 'no-passkey' | 'cancelled' | 'hold-not-recorded' }
  | { removed: true; viaPasskey: true }
  /** The time text until which withdrawals are paused, if the backend gave one. */
  | { removed: true; viaPasskey: false; holdUntil: string | null };

/**
 * Whoever proves the passkey may take it off at once. Without it that costs a hold, which stands
 * before anything is removed: the owner of a stolen phone has a day to notice.
 * @param isPageInFront whoever has left the page may prove the passkey for something else
 */
export async function removePasskeyWithRule(
  surface: PasskeySurface,
  confirmWithoutPasskey: () => Promise<boolean>,
  isPageInFront: () => boolean,
): Promise<PasskeyRemovalResult> {
  const [credentialId] = surface.credentialIds;
  if (credentialId === undefined) return { removed: false, reason: 'no-passkey' };

  const isSameUser = sessionWatch();
  const isWanted = () => isSameUser() && isPageInFront();
  const proof = await passkeyAssertionGate();
  if (proof === 'passed' && isWanted()) {
    await removeAll(surface);
    return { removed: true, viaPasskey: true };
  }
  if (!isWanted() || !(await confirmWithoutPasskey()) || !isWanted()) {
    return { removed: false, reason: 'cancelled' };
  }

  const hold = await recordHold(credentialId);
  if (!hold) return { removed: false, reason: 'hold-not-recorded' };
  if (!isSameUser()) return { removed: false, reason: 'cancelled' };
  await removeAll(surface, { hasHold: true });
  return { removed: true, viaPasskey: false, ...hold };
}

/** Null when there is certainly no hold. */
async function recordHold(credentialId: string): Promise<{ holdUntil: string | null } | null> {
  let failure: unknown = null;
  try {
    const answer: unknown = await answerOf(
      api.POST('/v1/me/passkey-removed', { body: { credentialId } }),
    );
    if (isRecord(answer) && 'withdrawalHoldUntil' in answer) {
      const { withdrawalHoldUntil: until } = answer;
      if (typeof until !== 'string') return { holdUntil: null };
      publishWithdrawalHold(until);
      return { holdUntil: until };
    }
  } catch (error) {
    failure = error;
  } finally {
    // Whatever becomes of the passkey, a hold has to be seen.
    invalidate(queryKeys.me);
  }
  // Only the answer may have been lost.
  const hold = await readWithdrawalHold();
  const isAnswered = failure === null || (failure instanceof VorloApiError && !isLost(failure));
  if (hold.ok && !holdActive(hold.until, hold.now) && isAnswered) return null;
  throw new PasskeyInDoubtError(failure);
}

/** Fails with the service's own error only where everything is as it was before. */
async function removeAll(surface: PasskeySurface, { hasHold = false } = {}): Promise<void> {
  try {
    await surface.removePasskey();
  } catch (error) {
    const left = await surface.readAgain();
    if (left?.length === 0) return;
    const isUnchanged = !hasHold && !isLost(error) && left?.length === surface.credentialIds.length;
    throw isUnchanged ? error : new PasskeyInDoubtError(error);
  }
}
