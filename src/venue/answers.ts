import { isOneOf, type Check } from '@/lib/checks';
import { venueDecimal } from '@/lib/venueCoin';

/*
 * Checks of what the venue answered. An answer that is only half understood is never used: one
 * field that fails voids the whole.
 */

export const isDecimal: Check = (value) => venueDecimal(value) !== null;
export const isIndex = (value: unknown): value is number =>
  Number.isSafeInteger(value) && (value as number) >= 0;

export function isAmount(value: unknown): value is string {
  const amount = venueDecimal(value);
  return amount !== null && amount >= 0;
}

export const isSide = isOneOf('B', 'A');

/** The answer as it was sent, once it has passed. */
export function accept<T>(answer: unknown, check: (value: unknown) => value is T, what: string): T {
  if (!check(answer)) throw unrecognized(what);
  return answer;
}

export const unrecognized = (what: string): Error => new Error(`${what}: unrecognized answer`);
