import type { Translate } from '@/i18n/keys';
import type { BasicOrder } from './orderRows';

/** Tells an order from others of its market, for whoever doesn't see its card. */
export const orderName = (
  market: string,
  { isBuy, qtyText, priceText }: Pick<BasicOrder, 'isBuy' | 'qtyText' | 'priceText'>,
  t: Translate,
): string =>
  [
    market,
    `${t(isBuy ? 'qel:terminal.buy' : 'qel:terminal.sell')} ${qtyText}`,
    `${t('qel:terminal.price')} ${priceText}`,
  ].join(', ');
