import type { BuilderFee } from '@contract/backend';

/** A rate as a fraction: 0.00045 reads 0.045%. */
export function ratePct(rate: unknown): string {
  if (typeof rate !== 'number' || !Number.isFinite(rate)) return '—';
  // As a number again, which drops the zeros at the end; adding 0 drops the sign of a bare zero.
  return `${Number((rate * 100).toFixed(4)) + 0}%`;
}

const TENTHS_OF_BPS = 100_000;

/** The app's own fee. */
export function vorloFeePct(
  schedule: Partial<BuilderFee['feeSchedule']> | undefined,
): string | undefined {
  const fee = schedule?.feeTenthsBps;
  return Number.isFinite(fee) ? ratePct(fee! / TENTHS_OF_BPS) : undefined;
}
