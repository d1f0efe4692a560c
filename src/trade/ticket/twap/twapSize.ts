import { groupedDecimal } from '@/lib/groupedDecimal';
import { isWholeNumber } from '@/lib/wholeNumber';
import { formatHlSize } from '@/signing/actions/venueNumber';

/** The smallest value of a TWAP order, in USDC. */
export const TWAP_MIN_NOTIONAL_USDC = 100;

const DEFAULT_SIZE_DECIMALS = 4;
const FLOAT_SLACK = 1e-9;
/** How often a size that falls short by rounding is raised by a step. */
const MAX_CORRECTIONS = 3;

export type TwapSizeRead =
  | { state: 'empty' }
  /** `minCoin`: the size that would do; null without a price. */
  | { state: 'belowMin'; notionalUsdc: number; minCoin: string | null }
  | { state: 'valid'; notionalUsdc: number };

export function readTwapSize({
  notionalUsdc,
  price,
  szDecimals,
}: {
  notionalUsdc: number;
  price: number;
  szDecimals?: number;
}): TwapSizeRead {
  if (!isPositive(notionalUsdc)) return { state: 'empty' };
  if (notionalUsdc >= TWAP_MIN_NOTIONAL_USDC) return { state: 'valid', notionalUsdc };
  return { state: 'belowMin', notionalUsdc, minCoin: twapMinCoinAt(price, szDecimals) };
}

export const twapMinCoinAt = (price: number, szDecimals?: number): string | null =>
  twapCoinAtLeast(TWAP_MIN_NOTIONAL_USDC, price, szDecimals);

/** The smallest size, as a venue text, that is worth at least this much; null without a price. */
export function twapCoinAtLeast(
  notionalUsdc: number,
  price: number,
  szDecimals?: number,
): string | null {
  if (!isPositive(price) || !isPositive(notionalUsdc)) return null;
  const decimals = Number.isFinite(szDecimals)
    ? Math.max(0, Math.floor(szDecimals!))
    : DEFAULT_SIZE_DECIMALS;
  const step = 10 ** decimals;
  const units = Math.ceil((notionalUsdc / price) * step - FLOAT_SLACK);
  for (let more = 0; ; more++) {
    const size = formatHlSize((units + more) / step, decimals);
    if (Number(size) * price >= notionalUsdc || more === MAX_CORRECTIONS) return size;
  }
}

/** The size that a TWAP order is signed with. */
export function twapSizeString({
  sizeCoin,
  notionalUsdc,
  price,
  szDecimals,
}: {
  sizeCoin?: number;
  notionalUsdc: number;
  price: number;
  szDecimals?: number;
}): string {
  if (!isWholeNumber(szDecimals)) {
    throw new Error('Market metadata is missing its size precision.');
  }
  if (!isPositive(sizeCoin ?? notionalUsdc)) throw new Error('Enter an amount.');
  if (sizeCoin !== undefined) return formatHlSize(sizeCoin, szDecimals);
  const size = twapCoinAtLeast(notionalUsdc, price, szDecimals);
  if (size === null) throw new Error('No price yet — try again.');
  return size;
}

/** In USDC; 0 when it cannot be told. */
export function twapApproxNotional(size: string, price: number): number {
  const coins = Number(size);
  return coins > 0 && price > 0 ? coins * price : 0;
}

export function formatUsdc2(amount: number): string {
  return Number.isFinite(amount) ? groupedDecimal(amount, 2) : '0.00';
}

const isPositive = (value: number): boolean => Number.isFinite(value) && value > 0;
