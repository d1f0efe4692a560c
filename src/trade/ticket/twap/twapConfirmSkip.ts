import { keepPreference, readPreference } from '@/core/preferences';

export const TWAP_CONFIRM_SKIP_KEY = 'vorlo.twapConfirmSkip';

/** The user has asked not to be asked. Never fails. */
export const loadTwapConfirmSkip = async (): Promise<boolean> =>
  (await readPreference(TWAP_CONFIRM_SKIP_KEY)) === '1';

/** Unsaved, the user is asked again. */
export const saveTwapConfirmSkip = (): void => void keepPreference(TWAP_CONFIRM_SKIP_KEY, '1');
