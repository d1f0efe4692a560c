import { UserError } from '@/i18n/userError';
import type { OrderSide } from '../ticket/intent';
import { ticketProblems } from '../ticket/ticketProblems';

/** Why a take profit or a stop loss does not fit an order that opens at the reference price. */
export function tpslRefusal(
  side: OrderSide,
  reference: number,
  tpPx?: number,
  slPx?: number,
): UserError | null {
  if (tpPx === undefined && slPx === undefined) return null;
  if (!(reference > 0)) {
    return new UserError('noReferencePrice', 'No reference price yet — try again.');
  }
  if (tpPx !== undefined && !(tpPx > 0)) {
    return ticketProblems.tpInvalid();
  }
  if (slPx !== undefined && !(slPx > 0)) {
    return ticketProblems.slInvalid();
  }

  const gains = (price: number) => (side === 'long' ? price > reference : price < reference);
  const loses = (price: number) => price !== reference && !gains(price);
  if (tpPx !== undefined && !gains(tpPx)) {
    return side === 'long'
      ? new UserError('tpAboveEntryLong', 'Take profit must be above the entry price for a long.')
      : new UserError(
          'tpBelowEntryShort',
          'Take profit must be below the entry price for a short.',
        );
  }
  if (slPx !== undefined && !loses(slPx)) {
    return side === 'long'
      ? new UserError('slBelowEntryLong', 'Stop loss must be below the entry price for a long.')
      : new UserError('slAboveEntryShort', 'Stop loss must be above the entry price for a short.');
  }
  return null;
}
