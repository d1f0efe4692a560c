import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import type { Bbo } from '@/venue/book/bookAnswers';
import type { OneTapRequest } from './oneTapPlacement';
import type { OneTapReceipt } from './outcomeReceipt';
import { placeOrAsk } from './placeOrAsk';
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
  try {
    await setUp?.();
  } catch (error) {
    return { kind: 'refused', text: setUpFailureText(error, t) };
  }

  const { side, intent } = request;
  try {
    const receipt = await placeOrAsk(side, intent, {
      book: { bid: bbo?.bid?.price ?? 0, ask: bbo?.ask?.price ?? 0 },
      submit: (order) => place({ ...request, intent: order }, { t }),
      isSameUser,
      t,
    });
    if (!receipt) return { kind: 'none' };
    const { text, warning } = receipt;
    return { kind: 'placed', text, ...(warning !== undefined && { warning }) };
  } catch (error) {
    const fallback = t('qel:terminal.orderFailedFallback');
    return { kind: 'refused', text: userMessage(error, t, fallback) };
  }
}
