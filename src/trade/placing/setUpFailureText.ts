import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';

/** The user could not be made ready to trade. The message is for them to read. */
export class SetUpError extends Error {
  override name = 'SetUpError';
}

/** Why the user could not be made ready to trade. An account without funds cannot be. */
export function setUpFailureText(error: unknown, t: Translate): string {
  const isUnfunded = error instanceof Error && /deposit/i.test(error.message);
  return isUnfunded
    ? t('qel:terminal.depositFirst')
    : userMessage(error, t, t('qel:terminal.setupFailed'));
}

/** Why nothing was placed, or why nobody knows, for the user to read. */
export const placementFailureText = (error: unknown, t: Translate): string =>
  error instanceof SetUpError
    ? error.message
    : userMessage(error, t, t('qel:terminal.orderFailedFallback'));
