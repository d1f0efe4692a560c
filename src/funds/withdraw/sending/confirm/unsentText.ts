import { ExternalSignAbortedError } from '@/auth/externalWallet/externalSignRequests';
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
  // In a wallet app the refusal may be hours old, or its time has run out: that is told.
  const isClosed = isPasskeyCancelError(error) && !(error instanceof ExternalSignAbortedError);
  if (isClosed) return '';
  return userMessage(error, t, t('qel:withdraw.failedNothingSent'));
}
