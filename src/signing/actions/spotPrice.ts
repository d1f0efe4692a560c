import { clamp } from '@/lib/clamp';
import { decToString, parseDec, rescale } from '@/lib/exactDecimal';

/** Shared between size and price: what a size takes, the price cannot have. */
export const SPOT_MAX_DECIMALS = 8;
export const SPOT_PRICE_SIG_FIGS = 5;

export function spotPriceDecimals(szDecimals: number): number {
  if (!Number.isFinite(szDecimals)) return 0;
  return clamp(SPOT_MAX_DECIMALS - Math.floor(szDecimals), 0, SPOT_MAX_DECIMALS);
}

/** The nearest price that the venue takes, half up; "0" when there is none. Whole numbers stay. */
export function formatHlSpotPrice(value: string | number, szDecimals: number): string {
  const price = parseDec(value);
  if (!price || price.m === 0n) return '0';
  const whole = rescale(price, 0, 'floor');
  const figurePlaces =
    whole > 0n
      ? Math.max(0, SPOT_PRICE_SIG_FIGS - digitCount(whole))
      : price.s - digitCount(price.m) + SPOT_PRICE_SIG_FIGS;
  const places = Math.min(spotPriceDecimals(szDecimals), figurePlaces);
  return decToString(rescale(price, places, 'round'), places);
}

const digitCount = (n: bigint): number => n.toString().length;
