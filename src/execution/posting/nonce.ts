import { DAY_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { EXPIRY_CLOCK_SKEW_MS, venueTimeFor } from './venueClock';

/** The venue takes a nonce that is ahead of its clock by up to this. */
export const NONCE_MAX_AHEAD_MS = DAY_MS;

/** How long after its nonce an order is dead at the venue. */
export const ORDER_EXPIRES_AFTER_MS = 90_000;

let last = 0;

/**
 * The time in milliseconds, but never the same twice: the venue refuses a second action with a
 * nonce that it has seen, and one whose nonce went backwards with the phone's clock. It is the
 * venue's time where that is known. Orders expire soon after their nonce: by the clock of a phone
 * that is minutes behind none could be placed, and no position closed.
 */
export function nextNonce(): number {
  const now = clock.now();
  const venueNow = venueTimeFor(now);
  // A phone with a wrong date has made it. Whatever came after it would be refused, or expire late.
  if (venueNow !== null && last > venueNow + EXPIRY_CLOCK_SKEW_MS) last = 0;
  last = Math.max(venueNow ?? now, last + 1);
  return last;
}
