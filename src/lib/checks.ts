import { isRecord } from './record';

/** Tells whether something from outside is what it should be. */
export type Check = (value: unknown) => boolean;

export const isString = (value: unknown): value is string => typeof value === 'string';
/** Says something: an empty one does not pass. */
export const isText = (value: unknown): value is string => isString(value) && value !== '';
export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';

export const isOneOf =
  <Word extends string>(...words: readonly Word[]) =>
  (value: unknown): value is Word =>
    (words as readonly unknown[]).includes(value);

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
