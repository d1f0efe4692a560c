import { readPreference } from '@/core/preferences';
import { keyValueStore } from '@/platform/keyValueStore';

/**
 * "1" while the login service may still hold a user who has signed out on this device. The
 * device remembers it, or the next start would open the account again, perhaps for somebody else.
 */
const SIGNED_OUT_KEY = 'vorlo.auth.signedOut.v1';

let written: Promise<unknown> = Promise.resolve();

export const hydrateSignedOutHere = async (): Promise<boolean> =>
  (await readPreference(SIGNED_OUT_KEY)) === '1';

export function persistSignedOutHere(isSignedOut: boolean): void {
  const write = () =>
    isSignedOut ? keyValueStore.set(SIGNED_OUT_KEY, '1') : keyValueStore.remove(SIGNED_OUT_KEY);
  // One after the other: the last one has to win.
  written = written.then(write).catch(() => {});
}
