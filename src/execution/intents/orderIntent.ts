import type { OrderParams } from '@/signing/actions/orderParams';
import type { SignedAction } from '../posting/exchangeBody';

/**
 * An order of which the device does not know yet what became of it. It is written down with its
 * signed bytes before they are posted, so that no lost answer and no restart makes a second order.
 */
export interface DurableOrderIntent {
  /** What may not be submitted again before this is settled: a ticket, or a close. */
  surface: string;
  user: string;
  /** By this the venue is asked for the order. */
  cloid: string;
  /** As it was stored: an old record may lack any of it. See `perpParamsOf`. */
  params: OrderParams;
  /** Device time of the first writing. */
  at: number;
  /** Absent only in records of old versions, which have to be signed anew. */
  signed?: SignedAction;
  /** From then on the venue refuses all bytes ever signed for this order; null: it never will. */
  expiresAt: number | null;
  /** The order itself, and its take profit and stop loss. */
  legs: number;
  /** Read from the device: an earlier run of the app left it. */
  restored?: true;
}
