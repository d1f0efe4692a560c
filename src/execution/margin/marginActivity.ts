import { clock } from '@/platform/clock';

let lastAt = 0;

/** An order was submitted, or margin moved: the next sweep of idle margin has to wait. */
export function noteMarginActivity(): void {
  lastAt = clock.now();
}

/** Epoch milliseconds; 0 before the first. */
export const lastMarginActivityAt = (): number => lastAt;
