import { useEffect } from 'react';
import { useStore } from 'zustand';
import { useLive } from '../useLive';
import { userAccount } from '../userAccount';
import { openOrdersScopeKey } from './sharedOpenOrders';
import type { VenueOpenOrders } from './venueOpenOrders';

interface TriggerOrdersOptions {
  /** Other screens show the answers too (`useSharedVenueOpenOrders`). One screen for each scope. */
  share?: boolean;
  /** Reads with every tick, for as long as the venue lists orders that were just cancelled. */
  fast?: boolean;
}

/** The user's open orders on the main dex and these, kept current also while out of sight. */
export function useVenueTriggerOrders(
  user: string | null | undefined,
  dexes: readonly string[],
  enabled: boolean,
  { share = false, fast = false }: TriggerOrdersOptions = {},
): VenueOpenOrders {
  const reader = useLive([user, dexes.join(','), enabled], () =>
    userAccount.liveOpenOrders({
      user: enabled && user ? user : null,
      dexes,
      shareAs: share && user ? openOrdersScopeKey(user, dexes) : null,
    }),
  );
  useEffect(() => reader.setFast(fast), [reader, fast]);
  return useStore(reader.state);
}
