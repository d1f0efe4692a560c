import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import { venueTimeFor } from '../posting/venueClock';
import { readOrderIntents } from './intentRecords';
import { isDead } from './resolvePendingIntent';
import { readSentTwaps } from './twapRecords';

/**
 * Whether a request of this user was sent and has no answer, and may yet be carried out. Once it is too
 * late for that, what the venue lists tells of it. Fails when the device's store does.
 */
export async function mayOrderArrive(wallet: string, device = keyValueStore): Promise<boolean> {
  const [{ intents, corrupt }, twaps] = await Promise.all([
    readOrderIntents(wallet, device),
    readSentTwaps(wallet, device),
  ]);
  const venueNow = venueTimeFor(clock.now());
  const sent = [
    ...intents,
    ...twaps.map(({ tapAt, expiresAfter }) => ({ at: tapAt, expiresAt: expiresAfter })),
  ];
  return corrupt.length > 0 || sent.some((order) => !isDead(order, venueNow));
}
