import { isOneOf, type Check } from '@/lib/checks';
import { venueDecimal } from '@/lib/venueCoin';

/*
 * Checks of what the venue answered. A record that is only half understood is never used: one field
 * that fails voids it. In a list it voids no other: see `readableRows`.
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

/**
 * What can be read of a list. The venue adds kinds of things every month, and one that nobody here
 * knows yet must not hide the others. Throws when not a single one can be read: "none" would be wrong.
 * @param rowOf null for what cannot be read
 */
export function readableRows<T>(
  answer: unknown,
  rowOf: (row: unknown) => T | null,
  what: string,
): T[] {
  if (!Array.isArray(answer)) throw unrecognized(what);
  const rows = answer.map(rowOf).filter((row) => row !== null);
  if (rows.length === 0 && answer.length > 0) throw unrecognized(what);
  return rows;
}

/** For rows that are handed on as they were sent. */
export const asSent =
  <T>(isRow: (row: unknown) => row is T) =>
  (row: unknown): T | null =>
    isRow(row) ? row : null;

export const unrecognized = (what: string): Error => new Error(`${what}: unrecognized answer`);
