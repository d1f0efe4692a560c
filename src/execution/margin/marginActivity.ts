import { clock } from '@/platform/clock';

export const MARGIN_SWEEP_QUIET_MS = 30_000;

let lastAt = 0;

/** An order was submitted or cancelled, or margin moved: whoever takes margin home has to wait. */
export function noteMarginActivity(): void {
  lastAt = clock.now();
}

/** Epoch milliseconds; 0 before the first. */
export const lastMarginActivityAt = (): number => lastAt;
