import {
  getVenueRestingEntrySnapshot,
  type VenueRestingEntrySnapshot,
} from '@/core/overlay/restingEntries';
import { clock } from '@/platform/clock';
import type { FrontendOpenOrder } from './openOrders';

/** For so long the list of resting orders is taken for the venue's own. */
export const VENUE_RESTING_SNAPSHOT_FRESH_MS = 20_000;

/** The coins in which a resting order may open a position or add to one, children included. */
export const collectRestingEntryCoins = (orders: readonly FrontendOpenOrder[]): Set<string> =>
  new Set(
    orders
      .flatMap((order) => [order, ...(order.children ?? [])])
      .filter(({ reduceOnly }) => !reduceOnly)
      .map(({ coin }) => coin),
  );

/**
 * What is known of this user's resting orders on this dex ("" for the main one). Null: nothing
 * that may still be relied on, so the dex has to be asked.
 */
export function freshRestingEntries(user: string, dex: string): VenueRestingEntrySnapshot | null {
  const snapshot = getVenueRestingEntrySnapshot(dex);
  const isUsable =
    snapshot?.user === user.toLowerCase() &&
    clock.now() - snapshot.at <= VENUE_RESTING_SNAPSHOT_FRESH_MS;
  return isUsable ? snapshot : null;
}
