import { useStore } from 'zustand';
import { openOrdersScopeKey, sharedOpenOrders } from './sharedOpenOrders';
import type { VenueOpenOrders } from './venueOpenOrders';

/** The open orders that another screen reads for this user and these dexes; null where none does. */
export function useSharedVenueOpenOrders(
  user: string | null | undefined,
  dexes: readonly string[],
): VenueOpenOrders | null {
  const scope = user ? openOrdersScopeKey(user, dexes) : null;
  return useStore(sharedOpenOrders, (shared) => (scope !== null && shared[scope]) || null);
}
