import { noteVenueClockSample } from './venueClock';
import { postVenueInfoBounded } from './venueEvidence';

/**
 * Asks the venue for its time. For what must not be signed by a wrong date: the venue refuses the
 * nonce, which tells nothing of the request, and days go by until it is proven dead.
 */
export async function readVenueClock(user: string): Promise<void> {
  const { clockSample } = await postVenueInfoBounded({ type: 'clearinghouseState', user });
  if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
}
