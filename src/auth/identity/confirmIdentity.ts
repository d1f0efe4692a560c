import { sessionWatch } from '@/core/intentSession';
import { i18n, t } from '@/i18n/translator';
import { deviceLock } from '@/platform/deviceLock';
import { tell } from '@/platform/dialogs';
import { passkeyAssertionGate } from './passkeyGate';
import {
  formatHoldEnd,
  holdActive,
  publishWithdrawalHold,
  readWithdrawalHold,
} from './withdrawalHold';

/**
 * Whether the person who holds the phone may take money out of the account. Says why not, unless
 * they closed the question themselves or have signed out over it. Never fails.
 * @param prompt what the device's own lock says it is asked for
 */
export async function confirmIdentity(prompt: string): Promise<boolean> {
  const isSameUser = sessionWatch();
  const hold = await readWithdrawalHold();
  if (!isSameUser()) return false;
  if (!hold.ok) return refuse('accountCheckFailed');
  if (holdActive(hold.until, hold.now)) {
    publishWithdrawalHold(hold.until);
    const time = formatHoldEnd(hold.until, i18n.language);
    return explain(t('qel:withdraw.holdTitle'), t('qel:withdraw.holdBody', { time }));
  }
  return proveIdentity(prompt);
}

/** The same without the hold: the account's passkey, or the device's lock where there is none. */
export async function proveIdentity(prompt: string): Promise<boolean> {
  const isSameUser = sessionWatch();
  const passkey = await passkeyAssertionGate();
  if (!isSameUser()) return false;
  if (passkey === 'unavailable') return refuse('passkeyRequired');
  if (passkey === 'unknown') return refuse('accountCheckFailed');
  if (passkey !== 'none') return passkey === 'passed';
  const lock = await deviceLock.unlock(prompt);
  return lock === 'unavailable' ? refuse('identityUnavailable') : lock === 'passed';
}

const refuse = (why: 'accountCheckFailed' | 'passkeyRequired' | 'identityUnavailable'): false =>
  explain(t(`qel:withdraw.${why}Title`), t(`qel:withdraw.${why}Body`));

/** Nobody waits until it has been read. */
function explain(title: string, message: string): false {
  void tell({ title, message, button: t('qel:withdraw.ok') });
  return false;
}
