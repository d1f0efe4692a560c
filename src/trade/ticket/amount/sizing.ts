import { clamp } from '@/lib/clamp';
import type { OrderSide, ReduciblePosition, SizingUnit } from '../intent';

/** The smallest value of an order, in USDC. */
export const MIN_ORDER_NOTIONAL_USDC = 10;

const MAX_SIZE_DECIMALS = 8;
/** So that 0.29 × 100, a hair under 29 as a float, stays 29. Large sizes are off by more. */
const floatSlack = (steps: number): number => 1e-9 + steps * 2 * Number.EPSILON;

/** The order's value in USDC. As all conversions here: 0 for what cannot be told yet. */
export function notionalFromAmount(
  unit: SizingUnit,
  amount: number,
  price: number,
  leverage: number,
): number {
  const factor = { usdc: 1, coin: price, margin: leverage }[unit];
  return positive(amount) * positive(factor);
}

/** The initial margin in USDC. */
export function costFromAmount(
  unit: SizingUnit,
  amount: number,
  price: number,
  leverage: number,
): number {
  return ratio(notionalFromAmount(unit, amount, price, leverage), leverage);
}

/** The order's size in coins. */
export function coinsFromAmount(
  unit: SizingUnit,
  amount: number,
  price: number,
  leverage: number,
): number {
  if (unit === 'coin') return positive(amount);
  return ratio(notionalFromAmount(unit, amount, price, leverage), price);
}

export function amountFromCoins(
  unit: SizingUnit,
  coins: number,
  price: number,
  leverage: number,
): number {
  if (unit === 'coin') return positive(coins);
  const value = positive(coins) * positive(price);
  return unit === 'margin' ? ratio(value, leverage) : value;
}

/** The venue knows best what is open; a size of 0 there may be a read that is behind. */
export function reduciblePositionFromVenue(
  signedSize: number | null | undefined,
  fallback: ReduciblePosition | null,
): ReduciblePosition | null {
  if (!signedSize) return fallback;
  return { size: Math.abs(signedSize), side: signedSize > 0 ? 'long' : 'short' };
}

interface SliderBasis {
  reduceOnly: boolean;
  /** In USDC. */
  avbl: number;
  leverage: number;
  px: number;
  unit: SizingUnit;
  position: ReduciblePosition | null;
}

/** The amount that 100 % of the slider stands for. */
export function computeSliderBasis(ticket: SliderBasis): number {
  const { reduceOnly, avbl, leverage, px, unit, position } = ticket;
  if (reduceOnly) return amountFromCoins(unit, position?.size ?? 0, px, leverage);
  if (unit === 'margin') return leverage > 0 ? avbl : 0;
  const buyingPower = avbl * leverage;
  return unit === 'coin' ? ratio(buyingPower, px) : buyingPower;
}

/** What one side may place at most: nothing reduces a position on the position's own side. */
export function ctaMax(
  max: number,
  reduceOnly: boolean,
  position: ReduciblePosition | null,
  side: OrderSide,
): number {
  if (!reduceOnly) return max;
  return position && position.size > 0 && position.side !== side ? max : 0;
}

interface ReduceOnlyAmount {
  position: ReduciblePosition | null;
  /** 0 where the amount was typed. */
  sliderPct: number;
  amount: number;
  unit: SizingUnit;
  px: number;
  leverage: number;
  szDecimals?: number;
}

/** How many coins a reduce-only order would close. */
export function reduceOnlyCoins(ticket: ReduceOnlyAmount): number {
  const { position, sliderPct, amount, unit, px, leverage, szDecimals } = ticket;
  if (!position || !(position.size > 0)) return 0;
  const coins =
    sliderPct > 0
      ? shareOfPosition(position, sliderPct)
      : coinsFromAmount(unit, amount, px, leverage);
  if (!Number.isFinite(coins)) return 0;
  return Math.min(position.size, floorToStep(coins, szDecimals));
}

/** In coins, never more than there are. */
export const shareOfPosition = ({ size }: ReduciblePosition, percent: number): number =>
  percent >= 100 ? size : (size * percent) / 100;

/** Without decimals the value comes back as it is. */
export function floorToStep(value: number, decimals: number | null | undefined): number {
  if (!Number.isFinite(decimals)) return value;
  const scale = 10 ** clamp(decimals!, 0, MAX_SIZE_DECIMALS);
  const steps = value * scale;
  return Math.floor(steps + floatSlack(steps)) / scale;
}

export function ceilToStep(value: number, decimals: number): number {
  const scale = 10 ** decimals;
  const steps = value * scale;
  return Math.ceil(steps - floatSlack(steps)) / scale;
}

const positive = (value: number): number => (value > 0 ? value : 0);
const ratio = (value: number, by: number): number => (by > 0 ? value / by : 0);
