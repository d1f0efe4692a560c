import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';

/** Why the user could not be made ready to trade. An account without funds cannot be. */
export function setUpFailureText(error: unknown, t: Translate): string {
  const isUnfunded = error instanceof Error && /deposit/i.test(error.message);
  return isUnfunded
    ? t('qel:terminal.depositFirst')
    : userMessage(error, t, t('qel:terminal.setupFailed'));
}
