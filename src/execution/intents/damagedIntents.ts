import { NONCE_MAX_AHEAD_MS } from '../posting/nonce';
import type { OrderRoad } from '../posting/orderRoad';
import { isVenueTime } from '../posting/venueClock';
import { damageNotedKey, setAsideOrderIntent } from './intentRecords';
import { corruptIntentOwner, unlockCorruptSurface } from './pendingIntents';

/** No signed order is good for longer: its nonce may be a day ahead, and it ends 90 seconds later. */
export const LONGEST_ORDER_LIFE_MS = NONCE_MAX_AHEAD_MS + 120_000;

/**
 * A record that cannot be read may stand for a live order, and locks its surface. This notes when the
 * app first met it, by the venue's clock, and ends the lock once no order can be alive any more. The
 * record is set aside then, for somebody who may still make sense of it. Never fails.
 */
export async function endOldLock(
  surface: string,
  { store, ask }: Pick<OrderRoad, 'store' | 'ask'>,
): Promise<void> {
  const user = corruptIntentOwner(surface);
  if (!user) return;
  try {
    const { clockSample } = await ask({ type: 'clearinghouseState', user });
    if (!clockSample) return;
    const now = clockSample.serverMs;
    const key = damageNotedKey({ user, surface });
    const noted = Number(await store.get(key));
    if (!isVenueTime(noted)) return await store.set(key, String(now));
    if (now - noted <= LONGEST_ORDER_LIFE_MS) return;
    await setAsideOrderIntent({ user, surface }, noted, store);
    if (corruptIntentOwner(surface) === user) unlockCorruptSurface(surface);
  } catch {
    // It stays locked until the next look.
  }
}
