import { isDecimal, shortestDecimal } from '../world/decimal';

/**
 * Reads a JSON value strictly: exactly the listed keys with the right types, or `MISFIT`. What comes
 * back is built anew, with its keys in the listed order and its decimals in their shortest form.
 */
export type Shape<T> = (value: unknown) => T | typeof MISFIT;
export const MISFIT = Symbol('misfit');

type Fields<T> = { [K in keyof T]-?: Shape<T[K]> };

export const text: Shape<string> = (value) => (typeof value === 'string' ? value : MISFIT);
export const flag: Shape<boolean> = (value) => (typeof value === 'boolean' ? value : MISFIT);
export const int: Shape<number> = (value) =>
  Number.isSafeInteger(value) ? (value as number) : MISFIT;
export const whole: Shape<number> = (value) =>
  Number.isSafeInteger(value) && (value as number) >= 0 ? (value as number) : MISFIT;

export const decimal: Shape<string> = (value) =>
  typeof value === 'string' && isDecimal(value) ? shortestDecimal(value) : MISFIT;

export const matching =
  (pattern: RegExp): Shape<string> =>
  (value) =>
    typeof value === 'string' && pattern.test(value) ? value : MISFIT;

/** In lower case, as the venue keeps it. */
const hex =
  (digits: number): Shape<string> =>
  (value) =>
    typeof value === 'string' && new RegExp(`^0x[0-9a-f]{${digits}}$`, 'i').test(value)
      ? value.toLowerCase()
      : MISFIT;

export const address = hex(40);
export const cloid = hex(32);

export const oneOf =
  <const T extends string | number | boolean | null>(...values: T[]): Shape<T> =>
  (value) =>
    values.includes(value as T) ? (value as T) : MISFIT;

export const listOf =
  <T>(item: Shape<T>): Shape<T[]> =>
  (value) => {
    if (!Array.isArray(value)) return MISFIT;
    const items = value.map(item);
    return items.includes(MISFIT) ? MISFIT : (items as T[]);
  };

export const either =
  <A, B>(first: Shape<A>, second: Shape<B>): Shape<A | B> =>
  (value) => {
    const read = first(value);
    return read === MISFIT ? second(value) : read;
  };

/** The key may be left out; null is not the same. */
export function optional<T>(shape: Shape<T>): Shape<T | undefined> {
  return Object.assign((value: unknown) => shape(value), { isOptional: true });
}

export const record =
  <T extends object>(fields: Fields<T>): Shape<T> =>
  (value) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return MISFIT;
    const built: Record<string, unknown> = {};
    let known = 0;
    for (const [key, shape] of Object.entries(fields) as [string, Shape<unknown>][]) {
      if (!Object.hasOwn(value, key)) {
        if ('isOptional' in shape) continue;
        return MISFIT;
      }
      const read = shape((value as Record<string, unknown>)[key]);
      if (read === MISFIT) return MISFIT;
      built[key] = read;
      known++;
    }
    return known === Object.keys(value).length ? (built as T) : MISFIT;
  };
