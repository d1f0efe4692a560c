/*
 * Checks a typed number and unit step by step and gives either a label with its way of being built
 * or the reason for refusing it.
 */
import { aggSpecFor, type AggSpec } from './aggSpec';
import { CUSTOM_UNIT_SECONDS, type CustomUnit } from './intervals';

const LONGEST_SECONDS = 30 * 86_400;

export type CustomInterval =
  | { ok: true; label: string; spec: AggSpec }
  | { ok: false; reason: 'invalid' | 'range' | 'underivable' }
  | { ok: false; reason: 'duplicate'; existing: string };

/**
 * What becomes of an interval that the user has typed.
 *
 * @param offered the lengths that exist already, with their labels
 */
export function deriveCustomInterval(
  number: number,
  unit: CustomUnit,
  offered: ReadonlyMap<number, string>,
): CustomInterval {
  if (!Number.isInteger(number) || number <= 0) return { ok: false, reason: 'invalid' };
  const seconds = number * CUSTOM_UNIT_SECONDS[unit];
  // 30d is exactly the limit and passes; 31d does not.
  if (seconds > LONGEST_SECONDS) return { ok: false, reason: 'range' };
  // Compared by length, not by name: 60m is 3600 seconds and is found as 1h.
  const existing = offered.get(seconds);
  if (existing !== undefined) return { ok: false, reason: 'duplicate', existing };
  const spec = aggSpecFor(seconds);
  return spec
    ? { ok: true, label: `${number}${unit}`, spec }
    : { ok: false, reason: 'underivable' };
}
