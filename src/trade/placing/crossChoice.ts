import type { Translate } from '@/i18n/keys';
import { ask } from '@/platform/dialogs';
import type { LimitIntent, OneTapIntent, OrderSide } from '../ticket/intent';

/** Best prices; 0 for an empty side. */
export interface BestPrices {
  bid: number;
  ask: number;
}

export type CrossChoice = 'cancel' | 'rest' | 'now';

/** Whether the user has to be asked first: a limit that is to rest would execute at once. */
export function quickLimitCrosses(
  side: OrderSide,
  intent: OneTapIntent,
  { bid, ask: offer }: BestPrices,
): boolean {
  if (intent.type !== 'Limit' || intent.ioc || intent.reduceOnly || !(intent.limitPx > 0)) {
    return false;
  }
  return side === 'long' ? offer > 0 && intent.limitPx >= offer : bid > 0 && intent.limitPx <= bid;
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
  limitPx: number,
  rest: number,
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

/** The order as the user has chosen it; null for none. */
export function intentForChoice(
  intent: LimitIntent,
  choice: CrossChoice,
  rest: number,
): LimitIntent | null {
  if (choice === 'cancel') return null;
  return choice === 'now'
    ? { ...intent, ioc: true }
    : { ...intent, limitPx: rest, aloConsent: true };
}
