import { clamp } from '@/lib/clamp';

/**
 * English digits with thousands separators. Written by hand: the phone's own number formats
 * are slow, and lists write hundreds of figures a second.
 */
export function groupedDecimal(
  value: number,
  maxDecimals: number,
  minDecimals = maxDecimals,
): string {
  const text = fixedDecimal(value, maxDecimals);
  const point = text.includes('.') ? text.indexOf('.') : text.length;
  return withThousands(text.slice(0, point)) + withoutZeros(text.slice(point), minDecimals);
}

/** From here on `toFixed` writes an exponent. */
const EXPONENT_FROM = 1e21;

/** `toFixed` for any number of decimals: it throws for one that it does not know. */
export function fixedDecimal(value: number, decimals: number): string {
  const places = clamp(decimals || 0, 0, 100);
  if (Math.abs(value) < EXPONENT_FROM) return value.toFixed(places);
  return BigInt(value) + (0).toFixed(places).slice(1);
}

function withThousands(integer: string): string {
  const firstDigit = integer.startsWith('-') ? 1 : 0;
  let end = integer.length;
  let groups = '';
  for (; end - firstDigit > 3; end -= 3) groups = `,${integer.slice(end - 3, end)}${groups}`;
  return integer.slice(0, end) + groups;
}

/** The point counts as one character of the fraction, and goes with its last digit. */
function withoutZeros(fraction: string, minDecimals: number): string {
  let end = fraction.length;
  while (end > minDecimals + 1 && fraction[end - 1] === '0') end--;
  return end > 1 ? fraction.slice(0, end) : '';
}
