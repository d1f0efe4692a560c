import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';

/**
 * Checks of what the venue answered. An answer that is only half understood is never used: one
 * field that fails voids the whole.
 */
export type Check = (value: unknown) => boolean;

export const isText = (value: unknown): value is string =>
  typeof value === 'string' && value !== '';
export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';
export const isString = (value: unknown): value is string => typeof value === 'string';
export const isDecimal: Check = (value) => venueDecimal(value) !== null;
export const isIndex = (value: unknown): value is number =>
  Number.isSafeInteger(value) && (value as number) >= 0;

export function isAmount(value: unknown): value is string {
  const amount = venueDecimal(value);
  return amount !== null && amount >= 0;
}

export const isOneOf =
  <Word extends string>(...words: readonly Word[]) =>
  (value: unknown): value is Word =>
    (words as readonly unknown[]).includes(value);

export const isSide = isOneOf('B', 'A');

/** Absent, null, or what passes the check. */
export const maybe =
  (check: Check): Check =>
  (value) =>
    value === undefined || value === null || check(value);

/** A record whose named fields pass; what else it holds is of no concern. */
export function recordOf<T>(checks: Record<keyof T, Check>): (value: unknown) => value is T {
  const fields = Object.entries<Check>(checks);
  return (value): value is T => {
    if (!isRecord(value)) return false;
    for (const [name, check] of fields) if (!check(value[name])) return false;
    return true;
  };
}

export const listOf =
  <T>(isRow: (value: unknown) => value is T) =>
  (value: unknown): value is T[] =>
    Array.isArray(value) && value.every(isRow);

/** The answer as it was sent, once it has passed. */
export function accept<T>(answer: unknown, check: (value: unknown) => value is T, what: string): T {
  if (!check(answer)) throw unrecognized(what);
  return answer;
}

export const unrecognized = (what: string): Error => new Error(`${what}: unrecognized answer`);
