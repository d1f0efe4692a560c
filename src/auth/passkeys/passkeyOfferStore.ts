import { create } from 'zustand';
import { keepPreference } from '@/core/preferences';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PasskeyOfferInput } from './passkeyOffer';

/** Behind the last dot stands the subject. The record is "1" once they have been invited. */
export const passkeyOfferKey = (subject: string): string => `vorlo.passkey.offered.${subject}`;

interface PasskeyOfferStore {
  key: PasskeyOfferInput['offer']['key'];
  status: PasskeyOfferInput['offer']['status'];
  hydrate: (subject: string) => Promise<void>;
  markDone: (subject: string) => void;
}

export const usePasskeyOffer = create<PasskeyOfferStore>((set, get) => ({
  key: null,
  status: 'unknown',

  async hydrate(subject) {
    const held = get();
    if (held.key === subject && held.status !== 'unknown') return;
    set({ key: subject, status: 'loading' });
    // Nobody shall be asked twice because the device could not read what it knows.
    const record = await keyValueStore.get(passkeyOfferKey(subject)).catch(() => '1');
    // Meanwhile they may have been invited, or somebody else may be signed in.
    const { key, status } = get();
    if (key === subject && status === 'loading') {
      set({ status: record === '1' ? 'done' : 'pending' });
    }
  },

  markDone(subject) {
    set({ key: subject, status: 'done' });
    // Without the record the user is invited once more after the next start.
    keepPreference(passkeyOfferKey(subject), '1');
  },
}));
