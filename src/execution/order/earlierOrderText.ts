import type { Translate } from '@/i18n/keys';
import { userMessage, venueMessage } from '@/i18n/userMessage';
import type { VenueOrderResult } from '../outcome/orderResult';
import { partialFillError, type IntentKind } from './priorIntentError';

const ENDS = {
  filled: 'verifyingOrderFilled',
  resting: 'verifyingOrderResting',
  fired: 'verifyingOrderFired',
} as const;

/** What became of an order, for somebody who has not just tapped to place another. */
export function earlierOrderText(kind: IntentKind, result: VenueOrderResult, t: Translate): string {
  if (result.status !== 'error') return t(`qel:terminal.${ENDS[result.status]}`);
  const { message, partial } = result;
  if (partial) return userMessage(partialFillError(kind, message, partial), t);
  const reason = venueMessage(message, t, { withFix: false });
  return kind === 'Close'
    ? t('qel:errors.earlierCloseNotExecuted', { reason })
    : t('qel:errors.earlierOrderNotExecuted', { reason });
}
