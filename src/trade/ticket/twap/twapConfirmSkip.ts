import { keyValueStore } from '@/platform/keyValueStore';

export const TWAP_CONFIRM_SKIP_KEY = 'vorlo.twapConfirmSkip';

/** The user has asked not to be asked. Never fails. */
export const loadTwapConfirmSkip = async (): Promise<boolean> =>
  (await keyValueStore.get(TWAP_CONFIRM_SKIP_KEY).catch(() => null)) === '1';

/** Unsaved, the user is asked again. */
export const saveTwapConfirmSkip = (): void =>
  void keyValueStore.set(TWAP_CONFIRM_SKIP_KEY, '1').catch(() => {});
