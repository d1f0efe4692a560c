import { UserError } from '@/i18n/userError';
import { parseDecimalInput } from '@/lib/priceFormat';
import type { Trigger } from '@/signing/actions/orderActions';
import type { ConditionalTrigger, OrderSide } from '../ticket/intent';

/** How far the time of the mark may lie from now, either way: the device's clock can be set. */
export const CONDITIONAL_REFERENCE_MAX_AGE_MS = 5000;

export class TriggerAtMarkError extends UserError {
  override name = 'TriggerAtMarkError';

  constructor(px: number) {
    const message = `Trigger price ${px} equals the current price — set it above or below.`;
    super('triggerAtMark', message, { px });
  }
}

/** The prices of a trigger as numbers; a limit price exactly when it executes as a limit. */
export function readConditionalTrigger({ triggerPx, exec, limitPx }: ConditionalTrigger): {
  triggerPx: number;
  limitPx?: number;
} {
  const trigger = positivePrice(triggerPx);
  if (!trigger) throw new UserError('tpsl.invalidPrice', 'Enter a valid trigger price.');
  if (exec === 'market') return { triggerPx: trigger };
  const limit = positivePrice(limitPx);
  if (!limit) throw new UserError('orderForm.condLimitEmpty', 'Enter a limit price.');
  return { triggerPx: trigger, limitPx: limit };
}

/** The mark price that decides in which direction the order waits. An old one could turn it round. */
export function readConditionalReference(
  { markPx = NaN, markAt = NaN }: ConditionalTrigger,
  now: number,
): number {
  if (!(markPx > 0) || !Number.isFinite(markPx + markAt)) {
    throw new UserError('noReferencePrice', 'No reference price yet — try again.');
  }
  if (Math.abs(now - markAt) > CONDITIONAL_REFERENCE_MAX_AGE_MS) {
    throw new UserError('markStale', 'Mark price is stale — try again.');
  }
  return markPx;
}

/** To buy once the price has risen is a stop to the venue; once it has fallen, a take profit. */
export function conditionalTriggerDirection(
  side: OrderSide,
  triggerPx: number,
  markPx: number,
): Trigger['tpsl'] {
  if (triggerPx === markPx) throw new TriggerAtMarkError(triggerPx);
  return triggerPx > markPx === (side === 'long') ? 'sl' : 'tp';
}

const positivePrice = (text = ''): number | null => {
  const price = parseDecimalInput(text);
  return price && price > 0 ? price : null;
};
