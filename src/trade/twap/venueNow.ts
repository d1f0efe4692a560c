import { venueTimeFor } from '@/execution/posting/venueClock';
import { clock } from '@/platform/clock';

/** The venue's time, or the device's where that is not known. */
export function venueNowMs(): number {
  const now = clock.now();
  return venueTimeFor(now) ?? now;
}
