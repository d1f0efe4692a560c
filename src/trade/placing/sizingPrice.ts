import type { OrderSide } from '../ticket/intent';

/** How far under its quote the venue may value an order that executes at once. */
export const SPREAD_ALLOWANCE = 0.002;

/**
 * By which a value becomes coins. A sale below the market brings the market's price. Sized by its limit
 * alone it would sell more than was typed: with a digit wrong in the price, several times as much.
 * @param marketPx when the order executes
 */
export const sizingPrice = (side: OrderSide, limitPx: number, marketPx: number): number =>
  side === 'short' ? Math.max(limitPx, marketPx * (1 - SPREAD_ALLOWANCE)) : limitPx;
