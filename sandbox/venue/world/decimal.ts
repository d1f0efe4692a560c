/** An exact decimal: a whole number of 10⁻⁸. Prices, sizes and money all come in it. */
export type Fixed = bigint;

const DECIMALS = 8;
export const ONE: Fixed = 100_000_000n;

/** The venue keeps perpetual money in millionths of a USDC. */
export const MILLIONTH: Fixed = 100n;

export function isDecimal(text: string): boolean {
  return /^-?\d+(\.\d{1,18})?$/.test(text);
}

/** Digits beyond the eighth decimal are cut. */
export function fixed(text: string): Fixed {
  const isNegative = text.startsWith('-');
  const [whole = '0', fraction = ''] = (isNegative ? text.slice(1) : text).split('.');
  const value = BigInt(whole + fraction.slice(0, DECIMALS).padEnd(DECIMALS, '0'));
  return isNegative ? -value : value;
}

/** Whether `fixed` keeps all of it. */
export const isExact = (text: string): boolean => !/\.\d{8}\d*[1-9]/.test(text);

/** In its shortest form: `7.5`, `0`, `-0.00002`. */
export function fmtFixed(value: Fixed): string {
  const digits = (value < 0n ? -value : value).toString().padStart(DECIMALS + 1, '0');
  let end = digits.length;
  while (end > digits.length - DECIMALS && digits.charCodeAt(end - 1) === 48) end--;
  const whole = digits.slice(0, digits.length - DECIMALS);
  const fraction = digits.slice(digits.length - DECIMALS, end);
  return (value < 0n ? '-' : '') + whole + (fraction && `.${fraction}`);
}

/** Without needless zeros, as prices and sizes are written before they are hashed. */
export function shortestDecimal(text: string): string {
  const trimmed = text.replace(/^(-?)0+(?=\d)/, '$1');
  const shortest = trimmed.includes('.') ? trimmed.replace(/\.?0+$/, '') : trimmed;
  return shortest === '-0' ? '0' : shortest;
}

/** value × numerator ÷ denominator (above 0), halves away from zero. */
export function ratio(value: Fixed, numerator: bigint, denominator: bigint): Fixed {
  const product = value * numerator;
  const half = denominator / 2n;
  return (product < 0n ? product - half : product + half) / denominator;
}

export const times = (a: Fixed, b: Fixed): Fixed => ratio(a, b, ONE);

/** USDC with at most six decimals. */
export const toMillionths = (usdc: Fixed): Fixed => ratio(usdc, 1n, MILLIONTH) * MILLIONTH;

export const abs = (value: bigint): bigint => (value < 0n ? -value : value);
export const least = (a: bigint, b: bigint): bigint => (a < b ? a : b);
export const most = (a: bigint, b: bigint): bigint => (a > b ? a : b);

/** As `fmtFixed`, for whole numbers that a double holds exactly: books are full of them. */
export function fmtUnits(units: number, decimals = DECIMALS): string {
  const one = 10 ** decimals;
  const whole = Math.floor(units / one);
  const rest = units - whole * one;
  if (rest === 0) return String(whole);
  const digits = String(rest).padStart(decimals, '0');
  let end = decimals;
  while (digits.charCodeAt(end - 1) === 48) end--;
  return `${whole}.${digits.slice(0, end)}`;
}
