import { SPOT_MIN_QUOTE_NOTIONAL } from '@/execution/spot/spotTerms';
import { decToString, parseDec, rescale, type Rounding } from '@/lib/exactDecimal';
import { formatHlSpotPrice, spotPriceDecimals } from '@/signing/actions/spotPrice';

/*
 * What the venue takes of an order for coins: whole lots, a price on its grid, and a least worth.
 * All is counted in whole numbers, so that what is shown is what is signed. A purchase never costs
 * more than its budget, and a sale never sells more than there is.
 */

/** A plain decimal text, or a number that is not negative. */
type Amount = string | number;

export type SpotPricing =
  /** At any price up to so much above the reference. */
  { referencePx: number; slippageFrac: number } | { price: Amount };

export type SpotRefusal =
  | { refused: 'badInput' }
  /** With the least order that the venue would take at this price: its worth and its size. */
  | { refused: 'belowLot' | 'belowMinimum'; minimumExact: string; minimumSize: string };

/** An order that the venue takes. */
export interface SpotSizing {
  price: string;
  size: string;
  /** Exactly size × price. */
  quote: string;
}

interface SpotPairTerms {
  szDecimals: number;
  /** What an order must be worth at least. Default: the venue's rule. */
  minQuoteNotional?: Amount;
}

const BAD_INPUT: SpotRefusal = { refused: 'badInput' };

export const isSpotRefusal = (result: object): result is SpotRefusal => 'refused' in result;

/** The most that a budget buys. */
export function spotMaxBuy({
  quoteAvailable,
  pricing,
  ...pair
}: SpotPairTerms & { quoteAvailable: Amount; pricing: SpotPricing }): SpotSizing | SpotRefusal {
  const grid = gridFor(pair);
  const price = grid && gridPrice(pricing, grid);
  const budget = grid && units(quoteAvailable, grid.n);
  if (!price || budget === null) return BAD_INPUT;
  return orderOf(budget / price.ticks, price, grid);
}

/** A sale of so much, or of all that there is if that is less. */
export function spotSellSize({
  requested,
  baseAvailable,
  price: wanted,
  ...pair
}: SpotPairTerms & { requested: Amount; baseAvailable: Amount; price: Amount }):
  (SpotSizing & { clamped: boolean }) | SpotRefusal {
  const grid = gridFor(pair);
  const price = grid && gridPrice({ price: wanted }, grid);
  const asked = grid && units(requested, grid.sz);
  const held = grid && units(baseAvailable, grid.sz);
  if (!price || asked === null || held === null) return BAD_INPUT;
  const clamped = asked > held;
  const sized = orderOf(clamped ? held : asked, price, grid);
  return isSpotRefusal(sized) ? sized : { ...sized, clamped };
}

/** All that can be sold: whole lots. "0" for a balance that cannot be read. */
export function spotMaxSell(baseAvailable: Amount, szDecimals: number): string {
  return spotShare(baseAvailable, 100, szDecimals) ?? '0';
}

/** So many percent of an amount, cut to its decimals. Null for what cannot be read. */
export function spotShare(amount: Amount, percent: number, decimals: number): string | null {
  const isShare = Number.isInteger(percent) && percent >= 0 && percent <= 100;
  const whole = isDecimals(decimals) ? units(amount, decimals) : null;
  if (!isShare || whole === null) return null;
  return decToString((whole * BigInt(percent)) / 100n, decimals);
}

interface SpotGrid {
  /** Decimals of a size, of a price, and of what they come to together. */
  sz: number;
  pd: number;
  n: number;
  /** At the decimals of a worth. */
  minimum: bigint;
}

function gridFor({
  szDecimals: sz,
  minQuoteNotional = SPOT_MIN_QUOTE_NOTIONAL,
}: SpotPairTerms): SpotGrid | null {
  if (!isDecimals(sz)) return null;
  const pd = spotPriceDecimals(sz);
  const n = sz + pd;
  const minimum = units(minQuoteNotional, n, 'ceil');
  return minimum === null ? null : { sz, pd, n, minimum };
}

const isDecimals = (decimals: number): boolean =>
  Number.isInteger(decimals) && decimals >= 0 && decimals <= 8;

function units(value: Amount, decimals: number, rounding: Rounding = 'floor'): bigint | null {
  const parsed = parseDec(value);
  return parsed && rescale(parsed, decimals, rounding);
}

interface GridPrice {
  text: string;
  ticks: bigint;
}

function gridPrice(pricing: SpotPricing, grid: SpotGrid): GridPrice | null {
  const text = formatHlSpotPrice('price' in pricing ? pricing.price : capOf(pricing), grid.sz);
  const ticks = units(text, grid.pd);
  return ticks ? { text, ticks } : null;
}

/** The one figure that is counted as a float: the market moves by more while it is. */
function capOf({ referencePx, slippageFrac }: { referencePx: number; slippageFrac: number }) {
  return referencePx > 0 && slippageFrac >= 0 ? referencePx * (1 + slippageFrac) : 0;
}

function orderOf(lots: bigint, price: GridPrice, grid: SpotGrid): SpotSizing | SpotRefusal {
  const worth = lots * price.ticks;
  if (lots > 0n && worth >= grid.minimum) {
    return {
      price: price.text,
      size: decToString(lots, grid.sz),
      quote: decToString(worth, grid.n),
    };
  }
  const needed = (grid.minimum + price.ticks - 1n) / price.ticks;
  const least = needed > 0n ? needed : 1n;
  return {
    refused: lots > 0n ? 'belowMinimum' : 'belowLot',
    minimumExact: decToString(least * price.ticks, grid.n),
    minimumSize: decToString(least, grid.sz),
  };
}
