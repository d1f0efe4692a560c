import type { Translate } from '@/i18n/keys';
import { ask } from '@/platform/dialogs';
import type { Bbo } from '@/venue/book/bookAnswers';
import type { LimitIntent, OneTapIntent, OrderSide } from '../ticket/intent';

/** Best prices; 0 for an empty side. */
export interface BestPrices {
  bid: number;
  ask: number;
}

export const bestPricesOf = (bbo: Bbo | null): BestPrices => ({
  bid: bbo?.bid?.price ?? 0,
  ask: bbo?.ask?.price ?? 0,
});

/** What a question about the price needs to know of an order, whatever else is in it. */
export type LimitTerms = Pick<LimitIntent, 'limitPx' | 'reduceOnly' | 'ioc' | 'aloConsent'> &
  Pick<OneTapIntent, 'type'>;

export type CrossChoice = 'cancel' | 'rest' | 'now';

/** Whether the user has to be asked first: a limit that is to rest would execute at once. */
export function quickLimitCrosses(
  side: OrderSide,
  { type, limitPx, ioc, reduceOnly }: LimitTerms,
  { bid, ask: offer }: BestPrices,
): boolean {
  if (type !== 'Limit' || ioc || reduceOnly || !(limitPx > 0)) return false;
  return side === 'long' ? offer > 0 && limitPx >= offer : bid > 0 && limitPx <= bid;
}

/** Where an order can rest, and never beyond the price that the user typed. */
export const restPriceOf = (
  side: OrderSide,
  { bid, ask: offer }: BestPrices,
  limitPx: number,
): number => (side === 'long' ? Math.min(bid, limitPx) : Math.max(offer, limitPx));

/** Asks what to do with a limit that would execute at once. No answer is "cancel". */
export async function promptCrossChoice(
  t: Translate,
  limitPx: number | string,
  rest: number | string,
): Promise<CrossChoice> {
  const choice = await ask<CrossChoice>({
    title: t('qel:terminal.priceCrossesTitle'),
    message: t('qel:terminal.priceCrossesBody', { limitPx, rest }),
    buttons: [
      { key: 'cancel', label: t('qel:terminal.cancel'), kind: 'cancel' },
      { key: 'rest', label: t('qel:terminal.restAt', { rest }) },
      { key: 'now', label: t('qel:terminal.executeNow') },
    ],
  });
  return choice ?? 'cancel';
}

/** The order as the user has chosen it. */
export const orderForChoice = <Order extends LimitTerms>(
  order: Order,
  choice: Exclude<CrossChoice, 'cancel'>,
  rest: number,
): Order =>
  choice === 'now' ? { ...order, ioc: true } : { ...order, limitPx: rest, aloConsent: true };
