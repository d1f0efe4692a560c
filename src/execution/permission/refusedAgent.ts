import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { reportDiag } from '@/core/reports/reports';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { agentTurns, approvalCount, giveUpKey, wasGivenUp } from './agentApproval';

export interface RefusedAgent {
  /** The trading key that the venue does not know, in lower case. */
  address: string;
  /** `approvalCount()` when the refused request was signed. */
  signedAt: number;
  /** For the report of a key that was never this device's. */
  what: string;
  /** False: a key is given up only by those who may have the next one approved. */
  mayGiveUp: boolean;
}

/**
 * Gives up the device's trading key when the venue has forgotten it. True: the request is worth
 * another signature, by the key that the device has then, or gets.
 */
export const giveUpForgottenAgent = ({
  address,
  signedAt,
  what,
  mayGiveUp,
}: RefusedAgent): Promise<boolean> =>
  // In turn with the approvals: a key that is just being approved is no forgotten one.
  agentTurns.take(async () => {
    const store = getAgentWalletStore();
    const device = await store.peekAddress();
    if (device !== address) {
      if (wasGivenUp(address)) return mayGiveUp || device !== null;
      // The venue found a signer that nobody is: it hashed other bytes than we signed.
      if (device) reportDiag('venue_signer_mismatch', { what, device, recovered: address });
      return false;
    }
    if (approvalCount() !== signedAt) return true;
    if (!mayGiveUp) return false;
    await giveUpKey(address);
    invalidate(queryKeys.agent);
    return true;
  });
