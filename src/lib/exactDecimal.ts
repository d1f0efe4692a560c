import { normalizeDecimalInput } from './priceFormat';

/** The number m / 10^s. One number has many forms (12 and 12.00): compare with `dCmp`. */
export interface ExactDecimal {
  readonly m: bigint;
  readonly s: number;
}

/** Decimal places at which profits, fees and averages are divided. */
export const AVG_PRICE_PLACES = 12;
export const FLIP_FEE_PLACES = 8;
export const PCT_PLACES = 6;

export const ZERO: ExactDecimal = { m: 0n, s: 0 };
const HUNDRED: ExactDecimal = { m: 100n, s: 0 };

/** Beyond this exponent a typed text would only fill the memory with digits. */
const MAX_PARSED_EXPONENT = 400;

/**
 * Strict and signed, for amounts that must be right: one malformed figure stops the whole
 * computation instead of giving a partly wrong sum.
 */
export function dec(value: ExactDecimal | string | number): ExactDecimal {
  if (typeof value === 'object') return value;
  const text = typeof value === 'number' ? String(value) : value.trim();
  const parsed = parseDigits(text.replace(/^[+-]/, ''));
  if (!parsed) throw new Error(`pnlTruth: not a decimal: ${JSON.stringify(value)}`);
  return text.startsWith('-') ? dNeg(parsed) : parsed;
}

/** Unsigned, for sizes and prices; null for whatever is no such number. */
export function parseDec(value: string | number): ExactDecimal | null {
  if (typeof value === 'string') return parseDigits(value.trim(), MAX_PARSED_EXPONENT);
  return value >= 0 ? parseDigits(String(value)) : null;
}

/** What a person typed: a comma is a decimal point too; no sign and no exponent. */
export function splitDec(text: string): ExactDecimal | null {
  const plain = normalizeDecimalInput(text);
  return plain === null ? null : parseDigits(plain);
}

function parseDigits(text: string, maxExponent = Infinity): ExactDecimal | null {
  const match = /^(\d*)(?:\.(\d*))?(?:[eE]([+-]?\d+))?$/.exec(text);
  if (!match) return null;
  const [, whole = '', fraction = '', exponentText = '0'] = match;
  const exponent = Number(exponentText);
  const digits = whole + fraction;
  if (digits === '' || Math.abs(exponent) > maxExponent) return null;
  const m = BigInt(digits);
  const s = fraction.length - exponent;
  return s < 0 ? { m: m * pow10(-s), s: 0 } : { m, s };
}

export const dAdd = (a: ExactDecimal, b: ExactDecimal): ExactDecimal => {
  const [am, bm, s] = aligned(a, b);
  return { m: am + bm, s };
};

export const dSub = (a: ExactDecimal, b: ExactDecimal): ExactDecimal => {
  const [am, bm, s] = aligned(a, b);
  return { m: am - bm, s };
};

export const dMul = (a: ExactDecimal, b: ExactDecimal): ExactDecimal => ({
  m: a.m * b.m,
  s: a.s + b.s,
});

export const dNeg = (a: ExactDecimal): ExactDecimal => ({ m: -a.m, s: a.s });

export const dAbs = (a: ExactDecimal): ExactDecimal => (a.m < 0n ? dNeg(a) : a);

export const dSign = (a: ExactDecimal): -1 | 0 | 1 => (a.m < 0n ? -1 : a.m > 0n ? 1 : 0);

export function dCmp(a: ExactDecimal, b: ExactDecimal): -1 | 0 | 1 {
  return dSign(dSub(a, b));
}

/** Rounds to that many places, half away from zero. */
export function dDiv(a: ExactDecimal, b: ExactDecimal, places: number): ExactDecimal {
  if (b.m === 0n) throw new Error('pnlTruth: division by zero');
  const n = a.m * pow10(b.s + places);
  const d = b.m * pow10(a.s);
  const negative = n < 0n !== d < 0n;
  const q = (2n * magnitude(n) + magnitude(d)) / (2n * magnitude(d));
  return { m: negative ? -q : q, s: places };
}

export type Rounding = 'floor' | 'ceil' | 'round';

/** The mantissa of a value that is not negative, at another scale; "round" is half up. */
export function rescale(x: ExactDecimal, scale: number, mode: Rounding): bigint {
  if (scale >= x.s) return x.m * pow10(scale - x.s);
  const k = pow10(x.s - scale);
  const q = x.m / k;
  const rest = x.m - q * k;
  const up = mode === 'ceil' ? rest > 0n : mode === 'round' && 2n * rest >= k;
  return up ? q + 1n : q;
}

/** The one text of a number: no exponent, no trailing zeros, no minus zero. */
export const dStr = (x: ExactDecimal): string => decToString(x.m, x.s);

/** `dStr` of a mantissa at a scale. */
export function decToString(m: bigint, scale: number): string {
  if (scale <= 0) return m.toString();
  const digits = magnitude(m)
    .toString()
    .padStart(scale + 1, '0');
  const fraction = digits.slice(-scale).replace(/0+$/, '');
  const text = digits.slice(0, -scale) + (fraction && `.${fraction}`);
  return m < 0n ? `-${text}` : text;
}

/** For display and charts; never to count on with. */
export const dNum = (x: ExactDecimal): number => Number(dStr(x));

/** A stored decimal text as a number for display and charts; NaN when there is none. */
export const num = (text: string | number | null | undefined): number => Number(text ?? NaN);

/** Null without a base above zero. */
export function pctOf(part: ExactDecimal, base: ExactDecimal): number | null {
  if (dSign(base) <= 0) return null;
  return dNum(dDiv(dMul(part, HUNDRED), base, PCT_PLACES));
}

/** Null also for a loss larger than its base: such a base is not what was at stake. */
export function supportedPct(part: ExactDecimal, base: ExactDecimal): number | null {
  const pct = pctOf(part, base);
  return pct !== null && pct >= -100 ? pct : null;
}

const powers: bigint[] = [1n];

/** Computed once for each exponent; bigint has no cheap power on every engine. */
export function pow10(exponent: number): bigint {
  return (powers[exponent] ??= BigInt(`1${'0'.repeat(exponent)}`));
}

const magnitude = (n: bigint): bigint => (n < 0n ? -n : n);

function aligned(a: ExactDecimal, b: ExactDecimal): [am: bigint, bm: bigint, scale: number] {
  if (a.s === b.s) return [a.m, b.m, a.s];
  const s = Math.max(a.s, b.s);
  return [a.m * pow10(s - a.s), b.m * pow10(s - b.s), s];
}
