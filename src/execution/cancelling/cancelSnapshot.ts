import { dexOf } from '@/lib/venueCoin';
import { fetchVenuePositionMeta } from '@/venue/userAccount';
import { readVenueOpenOrdersStrict } from '../exits/strictReads';
import type { CancelSnapshotRow } from './cancelScope';

/** What is still open of the orders of an earlier snapshot. */
export interface SnapshotScope {
  snapshot: readonly CancelSnapshotRow[];
  /** Leaves the orders of markets alone in which the user has a position, or may have one. */
  flatOnly?: boolean;
  /** Dexes on which to look for positions, "" for the main one; default: those of the orders. */
  lanes?: readonly string[];
}

export interface SnapshotNotes {
  /** Orders that are no longer open. */
  droppedOids: string[];
  // With `flatOnly`:
  openCoins?: string[];
  /** Left alone because their dex could not be read. */
  unverifiedCoins?: string[];
  unverifiedLanes?: string[];
}

export interface SnapshotRemains extends SnapshotNotes {
  orders: CancelSnapshotRow[];
}

const laneOf = ({ symbol }: CancelSnapshotRow): string => dexOf(symbol) ?? '';

export async function remainsOfSnapshot(
  { snapshot, flatOnly, lanes }: SnapshotScope,
  wallet: string,
): Promise<SnapshotRemains> {
  const rows = [...new Map(snapshot.map((row) => [row.venueOrderId, row])).values()];
  const orderLanes = [...new Set(rows.map(laneOf))];
  const open = await readVenueOpenOrdersStrict(wallet, orderLanes);
  const openOids = new Set(open.map(({ oid }) => String(oid)));
  const isOpen = ({ venueOrderId }: CancelSnapshotRow) => openOids.has(venueOrderId);
  const remains = {
    orders: rows.filter(isOpen),
    droppedOids: rows.filter((row) => !isOpen(row)).map(({ venueOrderId }) => venueOrderId),
  };
  if (!flatOnly) return remains;

  const positionLanes = [...new Set(lanes ?? orderLanes)];
  const reads = await Promise.allSettled(
    positionLanes.map((lane) => fetchVenuePositionMeta(wallet, lane)),
  );
  const isRead = (lane: string) => reads[positionLanes.indexOf(lane)]?.status === 'fulfilled';
  const positions = reads.flatMap((read) => (read.status === 'fulfilled' ? read.value : []));
  const openCoins = new Set(positions.map(({ coin }) => coin));
  const unverified = remains.orders.filter((row) => !isRead(laneOf(row)));
  return {
    ...remains,
    orders: remains.orders.filter((row) => isRead(laneOf(row)) && !openCoins.has(row.coin)),
    openCoins: [...openCoins],
    unverifiedCoins: [...new Set(unverified.map(({ coin }) => coin))],
    unverifiedLanes: [...new Set([...orderLanes, ...positionLanes])].filter(
      (lane) => !isRead(lane),
    ),
  };
}
