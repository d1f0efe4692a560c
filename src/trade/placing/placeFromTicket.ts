import { currentIntentSessionGeneration } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/reports/metrics';
import type { Translate } from '@/i18n/keys';
import { admitOrder, assertAdmitted, readmitOrder } from '../settings/admission';
import type { SettingsGate } from '../settings/settingsGate';
import type { LimitIntent, OneTapIntent, OrderSide } from '../ticket/intent';
import {
  intentForChoice,
  promptCrossChoice,
  quickLimitCrosses,
  restPriceOf,
  type BestPrices,
} from './crossChoice';
import type { OneTapOptions, OneTapRequest } from './oneTapPlacement';
import type { OneTapReceipt } from './outcomeReceipt';
import { AloWouldCrossError } from './postOnly';

export interface TicketRoad {
  gate: SettingsGate;
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<unknown>) | null;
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
  { gate, setUp, bestPrices, place, t }: TicketRoad,
): Promise<OneTapReceipt | null> {
  const session = currentIntentSessionGeneration();
  const { reduceOnly } = intent;
  const pass = await admitOrder(gate, reduceOnly);
  if (setUp) {
    await setUp();
    assertAdmitted(gate, pass);
  }

  const submit = (order: OneTapIntent) => {
    markOrderTap();
    // The market that was tapped, not the one on screen by now.
    const { symbol } = pass;
    const leverage = gate.view().shown.value;
    const preSubmit = () => assertAdmitted(gate, pass);
    return place({ symbol, side, leverage, intent: order }, { t, preSubmit }).finally(
      abandonOrderSpan,
    );
  };

  /** The order as the user wants it, now that it would execute at once. */
  async function askAbout(order: LimitIntent, crossed: BestPrices): Promise<LimitIntent | null> {
    const { limitPx } = order;
    const rest = restPriceOf(side, crossed, limitPx);
    const choice = await promptCrossChoice(t, limitPx, rest);
    if (session !== currentIntentSessionGeneration()) return null;
    // The question may have stood for minutes.
    const { bid, ask } = bestPrices();
    const isQuoted = (side === 'long' ? bid : ask) > 0;
    const restNow = isQuoted ? restPriceOf(side, { bid, ask }, limitPx) : rest;
    const chosen = intentForChoice(order, choice, restNow);
    if (chosen) await readmitOrder(gate, pass, reduceOnly);
    return chosen;
  }

  const book = bestPrices();
  let crossed: BestPrices = book;
  if (!quickLimitCrosses(side, intent, book)) {
    try {
      return await submit(intent);
    } catch (error) {
      // The venue may be the first to notice. Nothing rests then.
      if (!(error instanceof AloWouldCrossError)) throw error;
      crossed = error;
    }
  }
  const chosen = intent.type === 'Limit' ? await askAbout(intent, crossed) : null;
  return chosen && submit(chosen);
}
