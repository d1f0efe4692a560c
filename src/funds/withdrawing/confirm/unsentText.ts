import { isPasskeyCancelError } from '@/auth/identity/passkeySurface';
import { isSignatureTimeout } from '@/core/timers/signatureDeadline';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { ExecutionDeniedError } from '@/settings/posture';

/** Why a withdrawal was not sent. Empty where the user has closed a question: they know. */
export function unsentText(error: unknown, t: Translate, hasPasskey: boolean): string {
  if (isSignatureTimeout(error)) {
    return t(`qel:withdraw.signatureTimedOut${hasPasskey ? 'Passkey' : ''}`);
  }
  if (error instanceof ExecutionDeniedError) return t('qel:withdraw.gatedUntilLaunch');
  if (isPasskeyCancelError(error)) return '';
  return userMessage(error, t, t('qel:withdraw.failedNothingSent'));
}
