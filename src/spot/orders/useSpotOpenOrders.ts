import { notifyManager } from '@tanstack/react-query';
import { useEffect, useSyncExternalStore } from 'react';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useTombstonedOids } from '@/core/overlay/useOverlay';
import type { OptimisticSpotOrder } from '@/execution/order/ackPatches';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import { spotOpenOrders, type SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
import { mergeSpotOpenOrders, unlistedOrders } from './mergeSpotOpenOrders';

export interface SpotOpenOrders {
  rows: readonly SpotOpenOrder[];
  /** The venue has told once what there is. */
  answered: boolean;
  /** It has not answered the last time. */
  stale: boolean;
  refetch: () => void;
}

const MAIN_DEX = '';
const NO_DEXES: readonly string[] = [];

/** The user's open spot orders. The venue lists them with those of its main dex. */
export function useSpotOpenOrders(
  user: string | null | undefined,
  enabled: boolean,
): SpotOpenOrders {
  const { basicRows, answered, stale, answeredAt, refetch } = useVenueTriggerOrders(
    user,
    NO_DEXES,
    enabled,
  );
  const cancelled = useTombstonedOids();
  const placed = useSyncExternalStore(subscribeToCache, placedOrders);
  const listed = { rows: spotOpenOrders(basicRows), askedAt: answeredAt.get(MAIN_DEX) };
  const waiting = unlistedOrders(listed, placed);

  // What has served must not come back with the next opening of the screen.
  useEffect(() => {
    if (waiting.length < placed.length) queryClient.setQueryData(queryKeys.spotOrders, waiting);
  }, [waiting, placed]);

  return {
    rows: mergeSpotOpenOrders(listed, placed).filter(({ oid }) => !cancelled.has(String(oid))),
    answered,
    stale,
    refetch: () => refetch(),
  };
}

const NOTHING_PLACED: readonly OptimisticSpotOrder[] = [];

/** They lie in the cache without a way to read them anew, so no query may be bound to them. */
const placedOrders = () =>
  queryClient.getQueryData<readonly OptimisticSpotOrder[]>(queryKeys.spotOrders) ?? NOTHING_PLACED;

const subscribeToCache = (onChange: () => void) =>
  queryClient.getQueryCache().subscribe(notifyManager.batchCalls(onChange));
