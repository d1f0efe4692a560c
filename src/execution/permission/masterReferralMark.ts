import { keyValueStore } from '@/platform/keyValueStore';

/** "1" once the venue has the referrer of whoever is signed in. */
export const REFERRAL_ATTACHED_KEY = 'vorlo.referralAttached';

export function forgetMasterReferral(): void {
  keyValueStore.remove(REFERRAL_ATTACHED_KEY).catch(() => {});
}
