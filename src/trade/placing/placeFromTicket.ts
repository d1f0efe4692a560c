import { sessionWatch } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/reports/metrics';
import type { Translate } from '@/i18n/keys';
import { assertAdmitted, readmitOrder } from '../settings/admission';
import type { OneTapIntent, OrderSide } from '../ticket/intent';
import { beginTap, type TapRoad } from './beginTap';
import type { BestPrices } from './crossChoice';
import type { OneTapOptions, OneTapRequest } from './oneTapPlacement';
import type { OneTapReceipt } from './outcomeReceipt';
import { placeOrAsk } from './placeOrAsk';

export interface TicketRoad extends TapRoad {
  /** The middle price at the tap; 0 without a fresh one. */
  tappedPx?: number;
  /** Of the market on screen, now. */
  bestPrices(): BestPrices;
  place(request: OneTapRequest, options: OneTapOptions): Promise<OneTapReceipt>;
  t: Translate;
}

/**
 * From a tap on the ticket to the receipt. Null: the user has thought better of it. Every failure
 * is told by its error; the entries of the ticket stay.
 */
export async function placeFromTicket(
  side: OrderSide,
  intent: OneTapIntent,
  { gate, setUp, tappedPx, bestPrices, place, t }: TicketRoad,
): Promise<OneTapReceipt | null> {
  const isSameUser = sessionWatch();
  const { reduceOnly } = intent;
  const pass = await beginTap(intent, { gate, setUp });

  const submit = (order: OneTapIntent) => {
    markOrderTap();
    // The market that was tapped, not the one on screen by now.
    const { symbol } = pass;
    const leverage = gate.view().shown.value;
    const preSubmit = () => assertAdmitted(gate, pass);
    return place({ symbol, side, leverage, intent: order, tappedPx }, { t, preSubmit }).finally(
      abandonOrderSpan,
    );
  };

  return placeOrAsk(side, intent, {
    book: bestPrices(),
    bookNow: bestPrices,
    readmit: () => readmitOrder(gate, pass, reduceOnly),
    submit,
    isSameUser,
    t,
  });
}
