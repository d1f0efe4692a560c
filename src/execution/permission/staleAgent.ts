import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { reportDiag } from '@/core/reports/reports';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { staleAgentAddressFromRejection } from '../posting/venueAnswers';
import { IntentSessionChangedError } from '../posting/venueErrors';
import type { EnsureAgent } from '../session/agentSession';
import { assertIntentSessionUnchanged } from '../session/exitOwner';

export interface StaleAgentCase {
  /** The venue's words. */
  rejection: string | null | undefined;
  /** The refused request, as in "then retry the order". */
  what: 'order' | 'cancel' | 'close' | 'leverage change' | 'margin change' | 'TP/SL' | 'TWAP';
  /** The intent session in which the flow began. */
  generation: number;
  /** Makes a key and has it approved. */
  ensureAgent: EnsureAgent;
}

/** By address: what replaces a forgotten key. Whatever was refused at the same moment waits for it too. */
const replacements = new Map<string, Promise<void>>();

/**
 * Replaces the device's trading key when the venue says that it does not know it. True: sign anew
 * and submit once more. False: the refusal proves no such thing, and nothing was changed.
 */
export async function healProvablyStaleAgent({
  rejection,
  what,
  generation,
  ensureAgent,
}: StaleAgentCase): Promise<boolean> {
  const assertStillSame = () => assertIntentSessionUnchanged(generation);
  assertStillSame();
  const unknown = staleAgentAddressFromRejection(rejection);
  if (!unknown) return false;

  const device = await getAgentWalletStore().peekAddress();
  assertStillSame();
  if (device === unknown && !replacements.has(unknown)) {
    const replacement = replaceKey(what, ensureAgent, assertStillSame);
    replacements.set(unknown, replacement);
    replacement.catch(() => replacements.delete(unknown));
  }
  const replacement = replacements.get(unknown);
  if (!replacement) {
    // The venue found a signer that nobody is: it hashed other bytes than we signed.
    if (device) reportDiag('venue_signer_mismatch', { what, device, recovered: unknown });
    return false;
  }
  await replacement;
  assertStillSame();
  return true;
}

async function replaceKey(
  what: StaleAgentCase['what'],
  ensureAgent: EnsureAgent,
  assertStillSame: () => void,
): Promise<void> {
  await getAgentWalletStore().clear();
  assertStillSame();
  invalidate(queryKeys.agent);
  await ensureAgent(assertStillSame).catch((error: unknown) => {
    if (error instanceof IntentSessionChangedError) throw error;
    const why = error instanceof Error && error.message ? ` (${error.message})` : '';
    throw new Error(
      `The venue no longer recognizes this device's trading key, and re-authorizing it failed${why}. Sign in again, then retry the ${what}.`,
      { cause: error },
    );
  });
}
