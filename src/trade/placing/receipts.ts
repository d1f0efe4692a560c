import type { Translate } from '@/i18n/keys';
import { formatHlSize } from '@/signing/actions/venueNumber';
import type { OrderSide } from '../ticket/intent';
import { durationUnits } from '../ticket/twap/durationUnits';
import { formatTwapDuration } from '../ticket/twap/twapTime';

/** What every line names. Sizes and prices are shown as they come. */
interface Traded {
  side: OrderSide;
  size: string;
  /** The market without its dex. */
  base: string;
}

/** What a trigger that fired has placed. */
export type ReceiptChild =
  | { state: 'filled'; size?: string; price?: string }
  | { state: 'resting'; price: string }
  | { state: 'unknown' };

export const receiptSide = (t: Translate, side: OrderSide): string =>
  t(side === 'long' ? 'qel:receipts.buy' : 'qel:receipts.sell');

export function orderReceipt(
  t: Translate,
  { resting, ...order }: Traded & { resting: boolean; price: string },
): string {
  return t(resting ? 'qel:receipts.resting' : 'qel:receipts.filled', sided(t, order));
}

export const paperReceipt = (t: Translate, order: Traded & { price: string }): string =>
  t('qel:receipts.filledPaper', sided(t, order));

/** @param limitPrice of an order that will be placed as a limit */
export function conditionalArmedReceipt(
  t: Translate,
  { limitPrice, ...order }: Traded & { trigger: string; limitPrice?: string },
): string {
  const values = sided(t, order);
  return limitPrice === undefined
    ? t('qel:receipts.conditionalArmedMarket', values)
    : t('qel:receipts.conditionalArmedLimit', { ...values, price: limitPrice });
}

export function conditionalFiredReceipt(
  t: Translate,
  { child, ...order }: Traded & { child: ReceiptChild },
): string {
  return t('qel:receipts.conditionalFired', {
    ...sided(t, order),
    child: childText(t, child, order.base),
  });
}

function childText(t: Translate, child: ReceiptChild, base: string): string {
  if (child.state === 'unknown') return t('qel:receipts.childUnknown');
  if (child.state === 'resting') return t('qel:receipts.childResting', { price: child.price });
  const { size, price } = child;
  if (size && price) return t('qel:receipts.childFilledSizePrice', { size, price, base });
  if (size) return t('qel:receipts.childFilledSize', { size, base });
  return price ? t('qel:receipts.childFilledPrice', { price }) : t('qel:receipts.childFilled');
}

export const twapStartedReceipt = (t: Translate, order: Traded & { minutes: number }): string =>
  t('qel:receipts.twapStarted', { ...sided(t, order), duration: duration(t, order.minutes) });

export const scaledPlacedReceipt = (
  t: Translate,
  order: Traded & { orders: number; lo: string; hi: string },
): string => t('qel:receipts.scaledPlaced', sided(t, order));

const duration = (t: Translate, minutes: number): string =>
  formatTwapDuration(minutes, durationUnits(t));

const sided = <Order extends Traded>(t: Translate, order: Order) => ({
  ...order,
  side: receiptSide(t, order.side),
});

/** The backend sends a paper fill with more digits than the market has. */
export function paperReceiptSize(size: number | string, szDecimals?: number): string {
  const number = Number(size);
  return Number.isInteger(szDecimals) && szDecimals! >= 0 && Number.isFinite(number)
    ? formatHlSize(number, szDecimals!)
    : String(size);
}
