import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import type { Translate } from '@/i18n/keys';
import { UserError } from '@/i18n/userError';
import { priceDecimals, splitSymbol } from '@/lib/priceFormat';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { OrderQuote } from './buildOneTapSignedParams';
import {
  conditionalArmedReceipt,
  conditionalFiredReceipt,
  orderReceipt,
  type ReceiptChild,
} from './receipts';

export interface OneTapReceipt extends Pick<SignedOrderOutcome, 'stopsInDoubt'> {
  /** "armed" and "fired" tell of a conditional order. */
  status: 'filled' | 'resting' | 'paper' | 'armed' | 'fired';
  /** One line, in the user's language. */
  text: string;
  /** The rest of the order found nobody to trade with, and is gone. */
  isPartial?: true;
  /** The order stands, but not surely its take profit and stop loss: see `tpslAlertKeys`. */
  warning?: string;
}

export function outcomeReceipt(
  t: Translate,
  params: SignedOrderParams,
  answer: SignedOrderOutcome,
  { quote, szDecimals }: { quote: OrderQuote; szDecimals: number },
): OneTapReceipt {
  const { warning, stopsInDoubt, avgPx } = answer;
  const outcome = { ...answer, ...(avgPx && { avgPx: averageText(avgPx, szDecimals) }) };
  return {
    ...(params.trigger
      ? triggerReceipt(t, params, params.trigger, outcome)
      : plainReceipt(t, params, outcome, quote)),
    ...(warning !== undefined && { warning }),
    ...(stopsInDoubt && { stopsInDoubt }),
  };
}

function plainReceipt(
  t: Translate,
  { symbol, side, size, price }: SignedOrderParams,
  { status, totalSz, avgPx }: SignedOrderOutcome,
  quote: OrderQuote,
): OneTapReceipt {
  if (status === 'fired') throw new UserError('priceMoved', 'Price moved — tap again.');
  if (status === 'filled' && totalSz && Number(totalSz) < Number(size)) {
    const text = t('qel:errors.partlyFilledRestUnfilled', { filled: totalSz, size });
    return { status, text, isPartial: true };
  }
  const { base } = splitSymbol(symbol);
  const traded =
    status === 'resting'
      ? { resting: true, size, price }
      : { resting: false, size: totalSz || size, price: avgPx || quote.entryPrice };
  return { status, text: orderReceipt(t, { side, base, ...traded }) };
}

/** An average has more digits than any price of the market. */
function averageText(price: string, szDecimals: number): string {
  const value = Number(price);
  return value > 0 ? String(Number(value.toFixed(priceDecimals(value, szDecimals)))) : price;
}

function triggerReceipt(
  t: Translate,
  { symbol, side, size, price }: SignedOrderParams,
  { isMarket, triggerPx }: NonNullable<SignedOrderParams['trigger']>,
  outcome: SignedOrderOutcome,
): OneTapReceipt {
  const order = { side, size, base: splitSymbol(symbol).base };
  if (outcome.status === 'resting') {
    const limit = isMarket ? {} : { limitPrice: price };
    const text = conditionalArmedReceipt(t, { ...order, trigger: triggerPx, ...limit });
    return { status: 'armed', text };
  }
  const child = childOf(outcome, price);
  return { status: 'fired', text: conditionalFiredReceipt(t, { ...order, child }) };
}

function childOf(
  { status, firedChild, totalSz, avgPx }: SignedOrderOutcome,
  price: string,
): ReceiptChild {
  const state = status === 'filled' ? 'filled' : (firedChild ?? 'unknown');
  if (state === 'filled') return { state, size: totalSz, price: avgPx };
  return state === 'resting' ? { state, price } : { state };
}
