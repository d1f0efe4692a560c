import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import type { Bbo } from '@/venue/book/bookAnswers';
import {
  intentForChoice,
  promptCrossChoice,
  quickLimitCrosses,
  restPriceOf,
  type BestPrices,
} from './crossChoice';
import type { OneTapRequest } from './oneTapPlacement';
import type { OneTapReceipt } from './outcomeReceipt';
import { AloWouldCrossError } from './postOnly';
import { setUpFailureText } from './setUpFailureText';

export interface QuickOrder extends OneTapRequest {
  /** The market's best prices, where they are known. */
  bbo: Bbo | null;
  t: Translate;
}

export type QuickPlaceResult =
  /** Nothing was placed, and there is nothing to tell. */
  | { kind: 'none' }
  | { kind: 'refused'; text: string }
  /** The warning is about take profit and stop loss: see `tpslAlertKeys`. */
  | { kind: 'placed'; text: string; warning?: string };

export interface QuickRoad {
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<unknown>) | null;
  place(request: OneTapRequest, options: { t: Translate }): Promise<OneTapReceipt>;
  /** False once somebody else is signed in, or nobody. */
  isSameUser(): boolean;
}

/** An order without the trading screen around it: it asks by itself what has to be asked. */
export async function quickPlace(
  { bbo, t, ...request }: QuickOrder,
  { setUp, place, isSameUser }: QuickRoad,
): Promise<QuickPlaceResult> {
  const { side } = request;
  let { intent } = request;

  try {
    await setUp?.();
  } catch (error) {
    return { kind: 'refused', text: setUpFailureText(error, t) };
  }

  const book = { bid: bbo?.bid?.price ?? 0, ask: bbo?.ask?.price ?? 0 };
  let crossed: BestPrices | null = quickLimitCrosses(side, intent, book) ? book : null;

  // At most twice: what the user has chosen cannot be refused for crossing again.
  for (;;) {
    if (crossed && intent.type === 'Limit') {
      const rest = restPriceOf(side, crossed, intent.limitPx);
      const choice = await promptCrossChoice(t, intent.limitPx, rest);
      const chosen = intentForChoice(intent, choice, rest);
      if (!chosen) return { kind: 'none' };
      intent = chosen;
    }
    if (!isSameUser()) return { kind: 'none' };
    try {
      const { text, warning } = await place({ ...request, intent }, { t });
      return { kind: 'placed', text, ...(warning !== undefined && { warning }) };
    } catch (error) {
      if (!(error instanceof AloWouldCrossError)) {
        const fallback = t('qel:terminal.orderFailedFallback');
        return { kind: 'refused', text: userMessage(error, t, fallback) };
      }
      crossed = error;
    }
  }
}
