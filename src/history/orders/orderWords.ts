import type { Translate } from '@/i18n/keys';
import { ORDER_END_REASONS } from '@/venue/orders/orderEndReasons';

const REASON_OF = new Map<string, (typeof ORDER_END_REASONS)[number]>(
  ORDER_END_REASONS.map((reason) => [reason.toLowerCase(), reason]),
);

/** Null for a status that the app has no word for. */
export function orderStatusKey(status: string) {
  const code = codeOf(status);
  if (code === 'filled') return 'qel:trades.filled';
  if (code === 'open') return 'qel:trades.statusOpen';
  if (code === 'triggered') return 'qel:trades.statusTriggered';
  // The part that found nobody at its price is cancelled; nothing was wrong with the order.
  if (code === 'ioccancelrejected') return 'qel:trades.canceled';
  if (code.endsWith('rejected')) return 'qel:trades.rejected';
  if (code.endsWith('canceled') || code === 'scheduledcancel') return 'qel:trades.canceled';
  return null;
}

/** Of an unknown status the venue's own word. */
export function orderStatusWord(status: string, t: Translate): string {
  const key = orderStatusKey(status);
  return key ? t(key) : status.charAt(0).toUpperCase() + status.slice(1);
}

/** Null where the status says it all. */
export function statusReasonKey(status: string) {
  const reason = REASON_OF.get(codeOf(status));
  return reason ? (`qel:trades.reasons.${reason}` as const) : null;
}

/** It waits for a price. */
export const isConditionalType = (type: string): boolean => /^(stop|take profit)/i.test(type);

const codeOf = (status: string): string => status.replace(/\s/g, '').toLowerCase();
