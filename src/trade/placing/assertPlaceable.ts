/*
 * Checks an order intent before anything is built from it, and throws the first problem as a coded
 * error for the user. Mistakes in what was typed come before the complaint that live trading is
 * off.
 */
import { UserError } from '@/i18n/userError';
import type { OneTapIntent } from '../ticket/intent';
import { readConditionalReference, readConditionalTrigger } from './conditionalRules';

/** Refuses what no order can be made of. Without live trading only market orders can be placed. */
export function assertPlaceable(intent: OneTapIntent, isLive: boolean, now: number): void {
  const { type, notionalUsdc, costUsdc, tpPx, slPx, reduceOnly } = intent;
  // Written as a negated comparison so that NaN is refused too, which a test for "<= 0" would let
  // through.
  if (!(notionalUsdc > 0 && costUsdc > 0)) throw new UserError('enterAmount', 'Enter an amount.');

  if (type === 'Limit') {
    if (!(intent.limitPx > 0)) {
      throw new UserError('orderForm.condLimitEmpty', 'Enter a limit price.');
    }
    if (!isLive) throw new UserError('limitNeedsLive', "Limit orders aren't available right now.");
  }
  if (type === 'Conditional') {
    // Both are called only for what they throw; the builder reads the same values again when it
    // makes the order.
    readConditionalTrigger(intent.trigger);
    readConditionalReference(intent.trigger, now);
    if (!isLive) {
      throw new UserError('conditionalNeedsLive', "Conditional orders aren't available right now.");
    }
  }

  if (tpPx === undefined && slPx === undefined) return;
  if (!isLive) throw new UserError('tpslNeedsLive', "TP/SL isn't available right now.");
  if (reduceOnly) {
    throw new UserError('tpslOnReduceOnly', "TP/SL can't be attached to a reduce-only order.");
  }
}
