import type { ServerPositionRow } from '@contract/backend';
import { useSyncExternalStore } from 'react';
import { useStore } from 'zustand';
import {
  mergeOrdersWithOverlay,
  mergePositionsWithOverlay,
  overlayStore,
  tombstonedOids,
  type OptimisticOverlay,
  type OrderListRow,
} from './overlay';

export const useTombstonedOids = (): ReadonlySet<string> =>
  useSyncExternalStore(overlayStore.subscribe, tombstonedOids);

/*
 * Lists are merged again with each answer, also with one that brought the same rows, since
 * entries age; and with each change of the overlay. The merges get both as arguments, or the
 * compiler would keep the first result.
 */

export function useMergedPositions(rows: ServerPositionRow[] | undefined, answeredAt: number) {
  const overlay = useStore(overlayStore);
  return mergePositionsWithOverlay(rows, overlay, lastChange(overlay, answeredAt));
}

export function useMergedOrders(
  rows: OrderListRow[] | undefined,
  answeredAt: number,
  user: string | undefined,
) {
  const overlay = useStore(overlayStore);
  return mergeOrdersWithOverlay(rows, user, overlay, lastChange(overlay, answeredAt));
}

const lastChange = ({ changedAt }: OptimisticOverlay, answeredAt: number): number =>
  Math.max(changedAt, answeredAt);
