import { generateCloid } from '@/signing/actions/clientOrderId';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';
import { worstPrice } from '@/signing/actions/worstPrice';
import { ceilToStep, floorToStep, MIN_ORDER_NOTIONAL_USDC } from '../ticket/amount/sizing';
import type { ConditionalIntent, LimitIntent, OneTapIntent, OrderSide } from '../ticket/intent';
import { assertOnTick } from './assertOnTick';
import {
  conditionalTriggerDirection,
  readConditionalReference,
  readConditionalTrigger,
} from './conditionalRules';
import { sizingPrice, SPREAD_ALLOWANCE } from './sizingPrice';

/** How much more than was asked for an order may be worth, so that the venue takes it. */
const MOST_RAISED = 1.25;

/** The price an order is built from, and the size that its value buys there. Decimal texts. */
export interface OrderQuote {
  entryPrice: string;
  size: string;
}

export interface OneTapOrder<Intent = OneTapIntent> {
  symbol: string;
  side: OrderSide;
  leverage: number;
  intent: Intent;
  quote: OrderQuote;
  /** The price at the user's tap, where one was known. */
  tappedPx?: number;
  /** Both in epoch milliseconds. */
  quotedAt: number;
  now: number;
  szDecimals: number;
}

export function buildOneTapSignedParams(order: OneTapOrder): SignedOrderParams {
  const { side, intent, quote, tappedPx, szDecimals } = order;
  if (intent.type === 'Limit') return limitParams({ ...order, intent });
  if (intent.type === 'Conditional') return conditionalParams({ ...order, intent });

  // The venue has no market orders: one is a limit that must execute at once, at a price as bad
  // as the user accepts.
  const entryPx = Number(quote.entryPrice);
  // Getting ready to trade may have taken long: a price that has run away since is not what was tapped.
  const strictest = side === 'long' ? Math.min : Math.max;
  const basis = tappedPx ? strictest(entryPx, tappedPx) : entryPx;
  return {
    ...commonParams(order),
    price: formatHlPrice(worstPrice(basis, side === 'long', intent.slippageFrac), szDecimals),
    size: sizeOf(order, Number(quote.size), Number(quote.entryPrice) * (1 - SPREAD_ALLOWANCE)),
  };
}

function limitParams(order: OneTapOrder<LimitIntent>): SignedOrderParams {
  const { side, leverage, intent, quote, szDecimals } = order;
  const { limitPx, notionalUsdc, costUsdc, ioc } = intent;
  assertOnTick(limitPx, szDecimals);
  const sizingPx = ioc ? sizingPrice(side, limitPx, Number(quote.entryPrice)) : limitPx;
  const size = sizeOf(order, notionalUsdc / sizingPx, sizingPx);
  // Coins that are sold at once need the margin of what they bring, however low their limit.
  const margin = ioc ? (Number(size) * sizingPx) / leverage : 0;
  return {
    ...commonParams(order),
    collateral: Math.max(costUsdc, margin).toFixed(2),
    price: formatHlPrice(limitPx, szDecimals),
    size,
    tif: ioc ? 'Ioc' : 'Alo',
    clientOrderId: generateCloid(),
  };
}

function conditionalParams(order: OneTapOrder<ConditionalIntent>): SignedOrderParams {
  const { side, intent, szDecimals, now } = order;
  const { triggerPx, limitPx } = readConditionalTrigger(intent.trigger);
  const markPx = readConditionalReference(intent.trigger, now);
  const tpsl = conditionalTriggerDirection(side, triggerPx, markPx);
  assertOnTick(triggerPx, szDecimals);
  if (limitPx !== undefined) assertOnTick(limitPx, szDecimals);
  const price = limitPx ?? worstPrice(triggerPx, side === 'long');
  const sizingPx = limitPx === undefined ? triggerPx : sizingPrice(side, limitPx, triggerPx);
  return {
    ...commonParams(order),
    price: formatHlPrice(price, szDecimals),
    size: sizeOf(order, intent.notionalUsdc / sizingPx, sizingPx),
    clientOrderId: generateCloid(),
    trigger: {
      isMarket: limitPx === undefined,
      triggerPx: formatHlPrice(triggerPx, szDecimals),
      tpsl,
    },
  };
}

function commonParams(order: OneTapOrder) {
  const { symbol, side, leverage, intent, quote, quotedAt, now } = order;
  const tpsl = {
    ...(intent.tpPx !== undefined && { tp: bracketLeg(order, intent.tpPx) }),
    ...(intent.slPx !== undefined && { sl: bracketLeg(order, intent.slPx) }),
  };
  return {
    symbol,
    side,
    collateral: intent.costUsdc.toFixed(2),
    leverage: String(leverage),
    reduceOnly: intent.reduceOnly,
    reviewedEntryPrice: quote.entryPrice,
    quoteAgeMs: Math.max(0, now - quotedAt),
    ...((tpsl.tp || tpsl.sl) && { tpsl }),
  };
}

/** Closes what the order opens, so it trades the other way. */
function bracketLeg({ side, szDecimals }: OneTapOrder, triggerPx: number) {
  assertOnTick(triggerPx, szDecimals);
  return {
    triggerPx: formatHlPrice(triggerPx, szDecimals),
    limitPx: formatHlPrice(worstPrice(triggerPx, side === 'short'), szDecimals),
  };
}

/**
 * Rounded down to the market's step, unless that alone brings the order under the venue's least value.
 * @param price at which the venue will count the value
 */
function sizeOf({ intent, szDecimals }: OneTapOrder, coinsForValue: number, price: number): string {
  const { sizeCoin = 0, notionalUsdc, reduceOnly } = intent;
  const whole = floorToStep(sizeCoin > 0 ? sizeCoin : coinsForValue, szDecimals);
  const isMeantToPass = !reduceOnly && notionalUsdc >= MIN_ORDER_NOTIONAL_USDC && price > 0;
  if (sizeCoin > 0 || !isMeantToPass) return formatHlSize(whole, szDecimals);
  const least = ceilToStep(MIN_ORDER_NOTIONAL_USDC / price, szDecimals);
  // A step may be worth more than the whole order.
  const isNear = least * price <= notionalUsdc * MOST_RAISED;
  return formatHlSize(isNear ? Math.max(whole, least) : whole, szDecimals);
}
