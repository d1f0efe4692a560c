import type { Translate } from '@/i18n/keys';
import type { OrderSide } from '../ticket/intent';
import {
  orderForChoice,
  promptCrossChoice,
  quickLimitCrosses,
  restPriceOf,
  type BestPrices,
  type LimitTerms,
} from './crossChoice';
import { AloWouldCrossError } from './postOnly';

export interface PlacingSteps<Order, Receipt> {
  /** The market's best prices, as far as they are known. */
  book: BestPrices;
  /** For "Rest at", when the answer comes. Without it the order rests at the price that was asked about. */
  bookNow?(): BestPrices;
  /** After a question, which may have stood for minutes. Throws what is in the way by now. */
  readmit?(): Promise<void>;
  /** Throws an `AloWouldCrossError` when the venue lets nothing rest at this price. */
  submit(order: Order): Promise<Receipt>;
  /** A price as the user reads it. Needed where a number may read "1.2e-7". */
  priceText?(price: number): string;
  /** From the tap on: see `sessionWatch`. */
  isSameUser(): boolean;
  t: Translate;
}

/**
 * Submits an order. If its limit would execute at once, by the book or by the venue's word, it asks
 * first, and submits what was chosen. It asks once: a chosen order cannot be refused for that again.
 * Null: the user has thought better of it, or is gone.
 */
export async function placeOrAsk<Order extends LimitTerms, Receipt>(
  side: OrderSide,
  order: Order,
  {
    book,
    bookNow,
    readmit,
    submit,
    priceText = String,
    isSameUser,
    t,
  }: PlacingSteps<Order, Receipt>,
): Promise<Receipt | null> {
  let crossed = book;
  if (!quickLimitCrosses(side, order, book)) {
    if (!isSameUser()) return null;
    try {
      return await submit(order);
    } catch (error) {
      // The venue may be the first to notice. Nothing rests then.
      if (!(error instanceof AloWouldCrossError)) throw error;
      crossed = error;
    }
  }

  const { limitPx } = order;
  const shown = restPriceOf(side, crossed, limitPx);
  const choice = await promptCrossChoice(t, priceText(limitPx), priceText(shown));
  if (choice === 'cancel' || !isSameUser()) return null;
  const now = bookNow?.();
  const isQuoted = now && (side === 'long' ? now.bid : now.ask) > 0;
  const rest = isQuoted ? restPriceOf(side, now, limitPx) : shown;
  await readmit?.();
  return submit(orderForChoice(order, choice, rest));
}
