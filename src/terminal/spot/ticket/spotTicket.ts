import { SPOT_MIN_QUOTE_NOTIONAL } from '@/execution/spot/spotTerms';
import { dAdd, dCmp, dDiv, dec, dMul, dNum, dStr, parseDec, splitDec } from '@/lib/exactDecimal';
import { normalizeDecimalInput, tickTextFor } from '@/lib/priceFormat';
import { formatHlSpotPrice } from '@/signing/actions/spotPrice';
import { worstPrice } from '@/signing/actions/worstPrice';
import {
  isSpotRefusal,
  spotMaxBuy,
  spotMaxSell,
  spotSellSize,
  spotShare,
  type SpotPricing,
  type SpotRefusal,
  type SpotSizing,
} from './spotSizing';

export type SpotSide = 'buy' | 'sell';
export type SpotOrderType = 'Limit' | 'Market';

/** How much, as the user said it last. An amount is in coins, a total in what they are paid with. */
export type SpotEntry =
  { by: 'none' } | { by: 'amount' | 'total'; text: string } | { by: 'slider'; percent: number };

export interface SpotTicketInput {
  side: SpotSide;
  type: SpotOrderType;
  szDecimals: number;
  /** As typed. */
  priceText: string;
  /** In its place a price of the book, null without a fresh one. */
  bboPx?: number | null;
  entry: SpotEntry;
  /** What an order at market would meet now; 0 when unknown. */
  referencePx: number;
  slippageFrac?: number;
  /** False for an account that the app cannot reckon with. */
  balancesKnown: boolean;
  /** Decimal texts; null until they are known. */
  quoteAvailable: string | null;
  baseAvailable: string | null;
}

export type SpotTicketBlock =
  | {
      reason:
        | 'balanceUnread'
        | 'bboUnavailable'
        | 'priceEmpty'
        | 'priceInvalid'
        | 'noReference'
        | 'amountInvalid'
        | 'totalInvalid';
    }
  | { reason: 'priceOffTick'; tick: string }
  | { reason: 'belowMinimum'; minimum: string }
  | { reason: 'insufficient'; asset: 'base' | 'quote' };

/** The order as it would be signed, as far as it can be told. */
export interface SpotTicket {
  price: string | null;
  size: string | null;
  /** What it costs at most, or brings in at least. */
  quote: string | null;
  /** Why it may not be sent: the first of all reasons. */
  block: SpotTicketBlock | null;
  maxBuy: string | null;
  maxSell: string | null;
  /** Its share of the balance, from 0 to 100. */
  impliedPct: number | null;
}

export const SPOT_MARKET_SLIPPAGE_DEFAULT = 0.05;

export function deriveSpotTicket(input: SpotTicketInput): SpotTicket {
  const { side, szDecimals, quoteAvailable, baseAvailable } = input;
  const empty: SpotTicket = {
    price: null,
    size: null,
    quote: null,
    block: null,
    maxBuy: null,
    maxSell: baseAvailable === null ? null : spotMaxSell(baseAvailable, szDecimals),
    impliedPct: null,
  };
  const signed = signedPrice(input);
  if ('reason' in signed) return { ...empty, block: signed };

  const most =
    quoteAvailable === null
      ? null
      : spotMaxBuy({ szDecimals, quoteAvailable, pricing: signed.pricing });
  const priced = {
    ...empty,
    price: signed.price,
    maxBuy: most && (isSpotRefusal(most) ? '0' : most.size),
  };
  const sized = side === 'buy' ? purchase(input, signed) : sale(input, signed);
  if (sized === null) return priced;
  if ('reason' in sized) return { ...priced, block: sized };
  if (isSpotRefusal(sized)) return { ...priced, block: refusalBlock(sized) };

  const { price, size, quote, isShort } = sized;
  return {
    ...priced,
    price,
    size,
    quote,
    block: isShort ? { reason: 'insufficient', asset: side === 'buy' ? 'quote' : 'base' } : null,
    impliedPct: side === 'buy' ? shareOf(quote, quoteAvailable) : shareOf(size, baseAvailable),
  };
}

interface SignedPrice {
  price: string;
  pricing: SpotPricing;
}

function signedPrice(input: SpotTicketInput): SignedPrice | SpotTicketBlock {
  const { type, szDecimals, bboPx, balancesKnown } = input;
  if (!balancesKnown) return { reason: 'balanceUnread' };
  if (type === 'Market') return marketPrice(input);
  if (bboPx === undefined) return typedPrice(input);
  const price = formatHlSpotPrice(bboPx ?? 0, szDecimals);
  return price === '0' ? { reason: 'bboUnavailable' } : { price, pricing: { price } };
}

/** Off the grid it is refused, never rounded: the user would have typed another price. */
function typedPrice({ priceText, szDecimals }: SpotTicketInput): SignedPrice | SpotTicketBlock {
  if (priceText.trim() === '') return { reason: 'priceEmpty' };
  const typed = splitDec(priceText);
  if (!typed || typed.m === 0n) return { reason: 'priceInvalid' };
  const price = formatHlSpotPrice(dStr(typed), szDecimals);
  if (dCmp(dec(price), typed) !== 0) {
    return { reason: 'priceOffTick', tick: tickTextFor(dNum(typed), szDecimals, 'spot') };
  }
  return { price, pricing: { price } };
}

/** The worst price at which the order may fill. */
function marketPrice(input: SpotTicketInput): SignedPrice | SpotTicketBlock {
  const { side, szDecimals, referencePx } = input;
  const slippageFrac = slippageOf(input);
  const worst = worstPrice(referencePx, side === 'buy', slippageFrac);
  const price = formatHlSpotPrice(referencePx > 0 ? worst : 0, szDecimals);
  if (price === '0') return { reason: 'noReference' };
  return { price, pricing: side === 'buy' ? { referencePx, slippageFrac } : { price } };
}

const slippageOf = ({ slippageFrac = NaN }: SpotTicketInput): number =>
  slippageFrac >= 0 ? slippageFrac : SPOT_MARKET_SLIPPAGE_DEFAULT;

/** Null while nothing is entered. `isShort`: there is less than it takes. */
type Sized = (SpotSizing & { isShort: boolean }) | SpotRefusal | SpotTicketBlock | null;

/** How far under the reference the venue may value a purchase at market. */
const SPREAD_ALLOWANCE = 0.002;

function purchase(
  { entry, type, szDecimals, quoteAvailable, referencePx }: SpotTicketInput,
  { price, pricing }: SignedPrice,
): Sized {
  // The venue counts what an order is worth at the market's price, not at the worst one.
  const worstToMarket =
    type === 'Market' ? Number(price) / (referencePx * (1 - SPREAD_ALLOWANCE)) : 1;
  const minQuoteNotional = SPOT_MIN_QUOTE_NOTIONAL * worstToMarket;
  const buy = (budget: string, by: SpotPricing): Sized => {
    const sized = spotMaxBuy({
      szDecimals,
      quoteAvailable: budget,
      pricing: by,
      minQuoteNotional,
    });
    if (isSpotRefusal(sized)) return sized;
    const isShort = quoteAvailable !== null && dCmp(dec(sized.quote), dec(quoteAvailable)) > 0;
    return { ...sized, isShort };
  };
  switch (entry.by) {
    case 'none':
      return null;
    case 'slider': {
      const budget = quoteAvailable && spotShare(quoteAvailable, Math.round(entry.percent), 8);
      return budget ? buy(budget, pricing) : null;
    }
    default: {
      const typed = typedAmount(entry);
      if (typeof typed !== 'string') return typed;
      if (entry.by === 'total') return buy(typed, pricing);
      const coins = dec(spotMaxSell(typed, szDecimals));
      return buy(dStr(dMul(coins, dec(price))), { price });
    }
  }
}

function sale(input: SpotTicketInput, { price }: SignedPrice): Sized {
  const { entry, type, szDecimals, referencePx, baseAvailable } = input;
  const sell = (requested: string): Sized => {
    const held = baseAvailable ?? requested;
    const sellAt = (px: string) =>
      spotSellSize({ szDecimals, requested, baseAvailable: held, price: px });
    let sized = sellAt(price);
    // Nothing can be added to all there is: if it is worth enough at the market, it has to fetch that.
    if (type === 'Market' && isSpotRefusal(sized) && isAll(requested, input)) {
      const nearer = leastPrice(spotMaxSell(held, szDecimals), szDecimals);
      if (Number(nearer) <= referencePx) sized = sellAt(nearer);
    }
    return isSpotRefusal(sized) ? sized : { ...sized, isShort: sized.clamped };
  };
  switch (entry.by) {
    case 'none':
      return null;
    case 'slider': {
      const size = baseAvailable && spotShare(baseAvailable, Math.round(entry.percent), szDecimals);
      return size ? sell(size) : null;
    }
    default: {
      const typed = typedAmount(entry);
      if (typeof typed !== 'string' || entry.by === 'amount') {
        return typeof typed === 'string' ? sell(typed) : typed;
      }
      // What the coins should bring in is meant at the market's price, not at the worst one.
      const at = type === 'Market' ? formatHlSpotPrice(referencePx, szDecimals) : price;
      const coins = spotMaxBuy({
        szDecimals,
        quoteAvailable: typed,
        pricing: { price: at },
        minQuoteNotional: 0,
      });
      if (isSpotRefusal(coins) && coins.refused === 'badInput') return coins;
      const sold = sell(isSpotRefusal(coins) ? '0' : coins.size);
      if (!sold || !isSpotRefusal(sold) || sold.refused === 'badInput') return sold;
      return { ...sold, minimumExact: dStr(dMul(dec(sold.minimumSize), dec(at))) };
    }
  }
}

const isAll = (amount: string, { baseAvailable, szDecimals }: SpotTicketInput): boolean =>
  baseAvailable !== null &&
  spotMaxSell(amount, szDecimals) === spotMaxSell(baseAvailable, szDecimals);

/** At which so many coins are worth what the venue wants of an order. */
function leastPrice(size: string, szDecimals: number): string {
  const price = formatHlSpotPrice(SPOT_MIN_QUOTE_NOTIONAL / Number(size), szDecimals);
  const isEnough = dCmp(dMul(dec(size), dec(price)), dec(SPOT_MIN_QUOTE_NOTIONAL)) >= 0;
  return isEnough
    ? price
    : dStr(dAdd(dec(price), dec(tickTextFor(Number(price), szDecimals, 'spot'))));
}

/** Null for an empty box. */
function typedAmount({
  by,
  text,
}: Extract<SpotEntry, { text: string }>): string | SpotTicketBlock | null {
  if (text.trim() === '') return null;
  return (
    normalizeDecimalInput(text) ?? { reason: by === 'amount' ? 'amountInvalid' : 'totalInvalid' }
  );
}

function refusalBlock(refusal: SpotRefusal): SpotTicketBlock {
  return refusal.refused === 'badInput'
    ? { reason: 'amountInvalid' }
    : { reason: 'belowMinimum', minimum: refusal.minimumExact };
}

const PCT_PLACES = 4;

function shareOf(part: string, whole: string | null): number | null {
  const all = parseDec(whole ?? '');
  if (!all || all.m === 0n) return null;
  return Math.min(100, dNum(dDiv(dMul(dec(part), dec(100)), all, PCT_PLACES)));
}
