import { marginMovedOf } from '@/execution/margin/marginMoved';
import { MarginAdjustExpiredError } from '@/execution/marginAdjust/marginAdjust';
import type { Translate } from '@/i18n/keys';
import { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';

export interface MarginFailure {
  text: string;
  /** The user has to decide on the amount again: the last one may have applied. */
  isAmountOver: boolean;
}

export function marginFailure(error: unknown, t: Translate): MarginFailure {
  const text = userMessage(error, t, t('qel:terminal.somethingWentWrong'));
  // Any other error tells of moved money in its own words.
  const moved = error instanceof UserError ? marginMovedOf(error) : null;
  const note =
    moved === null ? '' : ` ${t('qel:terminal.marginMovedNote', { amount: moved.toFixed(2) })}`;
  return { text: text + note, isAmountOver: error instanceof MarginAdjustExpiredError };
}
