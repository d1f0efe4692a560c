import { answerOf, api } from '@/core/backend/api';
import { sessionWatch } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { submitSetReferrer } from '../posting/venueSubmits';

/** "1" once the venue has the referrer of whoever is signed in. */
export const REFERRAL_ATTACHED_KEY = 'vorlo.referralAttached';

/** Names the app as the account's referrer at the venue, once. Never fails; the next run tries again. */
export async function attachMasterReferral(): Promise<void> {
  const isSameUser = sessionWatch();
  try {
    if ((await keyValueStore.get(REFERRAL_ATTACHED_KEY)) === '1') return;
    // Not from the cache: the code may have been published since.
    const { hlMasterReferralCode: code } = await answerOf(api.GET('/v1/hyperliquid/builder-fee'));
    if (!code) return;
    const result = await submitSetReferrer(code, getAgentWalletStore().signer().signAction);
    if (!isSameUser()) return; // the next user has none yet
    if (result.ok || /already/i.test(result.message)) {
      await keyValueStore.set(REFERRAL_ATTACHED_KEY, '1');
    } else {
      console.info('setReferrer skipped:', result.message);
    }
  } catch {
    // Trading does not wait for it.
  }
}

export function forgetMasterReferral(): void {
  keyValueStore.remove(REFERRAL_ATTACHED_KEY).catch(() => {});
}
