/*
 * Writes the figures beside an axis, with a unit suffix or as a percentage. The digits go through
 * the `fixed` that is passed in, so they keep the signs of its language.
 */
import type { WriteFixed } from './fixedDecimals';

type Unit = readonly [from: number, suffix: string];

/**
 * Largest first, since `inUnits` takes the first unit that fits.
 */
const COIN_UNITS: readonly Unit[] = [
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'K'],
];
/**
 * Without billions: 2.5e9 reads 2,500.000M.
 */
const NOTIONAL_UNITS = COIN_UNITS.slice(1);

export const fmtCompactCoin = (value: number, fixed: WriteFixed, decimals = 1): string =>
  inUnits(value, COIN_UNITS, fixed, decimals);

export const fmtNotional = (value: number, fixed: WriteFixed, decimals = 3): string =>
  inUnits(value, NOTIONAL_UNITS, fixed, decimals);

/** @param rate a fraction: 0.0001 reads 0.0100% */
export const fmtRatePct = (rate: number, fixed: WriteFixed, decimals = 4): string =>
  `${fixed(rate * 100, decimals)}%`;

function inUnits(value: number, units: readonly Unit[], fixed: WriteFixed, decimals: number) {
  const [divisor, suffix] = units.find(([from]) => Math.abs(value) >= from) ?? [1, ''];
  return fixed(value / divisor, decimals) + suffix;
}
