import { useEffect, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useAuth } from '@/auth/authContext';
import type { OrderListRow } from '@/core/overlay/overlay';
import { useTombstonedOids } from '@/core/overlay/useOverlay';
import { useOrders } from '@/execution/useOrders';
import type { MarketDirectory } from '@/markets/marketDirectory';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';
import { ordersState, type OrdersState } from './evidence';
import {
  newOrderMemory,
  NO_ORDERS,
  reconcileOrders,
  withCancelled,
  type ShownOrders,
} from './orderRounds';
import { createReconciler } from './reconciler';

export interface OrderList {
  orders: ShownOrders;
  state: OrdersState;
  /** Orders can be seen, but not all of them can be told: nothing is done to all. */
  isRefreshing: boolean;
  venue: VenueOpenOrders;
  /** For an empty list: nobody can say yet whether it is. */
  isWaiting: boolean;
  /** Given once waiting has taken too long. */
  onReload?: () => void;
  isRetrying: boolean;
  /** The venue has confirmed that these are cancelled. */
  hide: (oids: readonly number[]) => void;
}

const NO_ROWS: readonly OrderListRow[] = [];

const createOrderList = () =>
  createReconciler(reconcileOrders, { memory: newOrderMemory(), view: NO_ORDERS });

/**
 * The user's open perpetual orders, by backend and venue together. The venue is asked as soon as
 * it is known for which dexes.
 */
export function useOrderList(
  markets: MarketDirectory,
  knownDexes: readonly string[] | null,
): OrderList {
  const dexes = knownDexes ?? [];
  const { mode, status, walletAddress: wallet } = useAuth();
  const isLive = mode === 'privy';
  const [list] = useState(createOrderList);
  const orders = useStore(list.view);
  const backend = useOrders(status === 'authenticated');
  const venue = useVenueTriggerOrders(wallet, dexes, isLive && knownDexes !== null, {
    share: true,
    fast: orders.isCancelPending,
  });
  const cancelled = useTombstonedOids();

  useLayoutEffect(() =>
    list.take(
      { wallet, isLive, backendRows: backend.data ?? NO_ROWS, venue, markets, cancelled },
      venue.refetch,
    ),
  );
  useEffect(() => list.end, [list]);

  const state = ordersState(
    isLive,
    { isAnswered: backend.serverAnswered, isFailing: backend.isError },
    venue,
  );
  const stuck = useQuietStuck(state !== 'answered', () => {
    void backend.refetch();
    venue.refetch();
  });

  return {
    orders,
    state,
    isRefreshing: backend.isError || (isLive && (venue.stale || !venue.answered)),
    venue,
    isWaiting: stuck.waiting,
    ...((stuck.stuck || stuck.retrying) && { onReload: stuck.reload }),
    isRetrying: stuck.retrying,
    hide: (oids) => list.note((memory) => withCancelled(memory, oids)),
  };
}
