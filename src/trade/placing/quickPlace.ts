import { isEarlierFound } from '@/execution/order/earlierIntent';
import type { OneTapIntent, OrderSide } from '../ticket/intent';
import type { OneTapReceipt } from './outcomeReceipt';
import { placeFromTicket, type TicketRoad } from './placeFromTicket';
import { makeReady, placementFailureText } from './placementFailureText';

export type QuickPlaceResult =
  /** Nothing was placed, and there is nothing to tell. */
  | { kind: 'none' }
  /** "isFound": an earlier order was looked for, and stands. Nothing may invite to place it again. */
  | { kind: 'refused'; text: string; isFound?: true }
  /** The warning is about take profit and stop loss: see `tpslAlertKeys`. */
  | ({ kind: 'placed' } & Omit<OneTapReceipt, 'status'>);

/** The road of the ticket, for a sheet that shows in its own place how an order went. Never fails. */
export async function quickPlace(
  side: OrderSide,
  intent: OneTapIntent,
  { setUp, ...road }: TicketRoad,
): Promise<QuickPlaceResult> {
  const { t } = road;
  try {
    const receipt = await placeFromTicket(side, intent, {
      ...road,
      setUp: setUp && (() => makeReady(setUp, t)),
    });
    if (!receipt) return { kind: 'none' };
    const { status: _, ...told } = receipt;
    return { kind: 'placed', ...told };
  } catch (error) {
    const text = placementFailureText(error, t);
    return { kind: 'refused', text, ...(isEarlierFound(error) && { isFound: true }) };
  }
}
