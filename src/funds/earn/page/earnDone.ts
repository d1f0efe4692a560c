import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import type { EarnResult } from '../lending/runEarnAction';

/** What the user reads once an Earn action is done. */
export function earnDoneText(result: EarnResult, t: Translate): string {
  const { note } = result;
  if (!note) return movedText(result, t);
  return `${movedText(result, t)} ${userMessage(note, t)}`;
}

function movedText({ op, amount: amt, returning }: EarnResult, t: Translate): string {
  if (op === 'subscribe') return t('qel:earn.subscribed', { amt });
  if (amt === 'all') {
    return returning ? t('qel:earn.redeemedAllReturning') : t('qel:earn.redeemedAllUnified');
  }
  return returning
    ? t('qel:earn.redeemedReturning', { amt })
    : t('qel:earn.redeemedUnified', { amt });
}
