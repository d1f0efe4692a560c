import type { ServerOrderRow, ServerPositionRow } from '@contract/backend';
import { createStore, type StoreApi } from 'zustand/vanilla';
import { dexOf } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { noteOwnOpenOrdersChange } from './ownOrderChange';
import { getVenueRestingEntrySnapshot } from './restingEntries';

/**
 * What the venue has accepted and the backend does not list yet: new positions, new resting
 * orders, and the ids of cancelled orders. It is laid over the backend's lists until they catch up.
 */
export interface OptimisticOverlay {
  /** Oldest first, as the other two. */
  positions: Entry<ServerPositionRow>[];
  orders: Entry<OrderListRow>[];
  /** Cancelled here: hidden whatever the backend says. */
  tombstones: { oid: string; at: number }[];
  /** Raised by every change that screens must see. */
  version: number;
  changedAt: number;
}

interface Entry<Row> {
  row: Row;
  /** Epoch milliseconds. */
  at: number;
}

/** An order as lists hold it: the backend's own row, or one made from the ticket, in its words. */
export interface OrderListRow extends Omit<ServerOrderRow, 'side' | 'avgFillPrice' | 'createdAt'> {
  side: ServerOrderRow['side'] | ServerPositionRow['side'];
  avgFillPrice?: string;
  createdAt?: string;
}

export const OVERLAY_LIFE_MS = 75_000;

const EMPTY = { positions: [], orders: [], tombstones: [] };

const store = createStore<OptimisticOverlay>(() => ({ ...EMPTY, version: 0, changedAt: 0 }));

export const overlayStore: Omit<StoreApi<OptimisticOverlay>, 'setState'> = store;

export const overlayAddPosition = (row: ServerPositionRow): void =>
  raise(({ positions }, at) => ({ positions: [...positions, { row, at }] }));

/** For a fill that changes a position the backend does not list yet; null takes the row away. */
export const overlayUpdatePositions = (
  update: (row: ServerPositionRow) => ServerPositionRow | null,
): void =>
  raise(({ positions }) => ({
    positions: positions.flatMap((entry) => {
      const row = update(entry.row);
      return row ? [{ ...entry, row }] : [];
    }),
  }));

export function overlayAddOrder(row: OrderListRow): void {
  noteOwnOpenOrdersChange(dexOf(row.symbol) ?? '');
  raise(({ orders }, at) => ({ orders: [...orders, { row, at }] }));
}

/** Once the venue has confirmed that the order is cancelled. */
export const overlayTombstoneOid = (oid: string): void =>
  raise(({ tombstones }, at) => ({ tombstones: [...tombstones, { oid, at }] }));

export const overlayReset = (): void => raise(() => EMPTY);

/** Screens merge again: something that the merges go by has changed. */
export const overlayTouch = (): void => raise(() => ({}));

function raise(
  change: (overlay: OptimisticOverlay, now: number) => Partial<OptimisticOverlay>,
): void {
  const now = clock.now();
  store.setState((overlay) => ({
    ...change(overlay, now),
    version: overlay.version + 1,
    changedAt: now,
  }));
}

/*
 * The merges drop entries for good once these have served: a position that the backend has listed
 * must not come back when it is closed. They run while screens are drawn, so they tell nobody.
 */

/** The backend's positions with those before them that it does not list yet. */
export function mergePositionsWithOverlay(
  rows: ServerPositionRow[] | undefined,
  overlay = store.getState(),
  now = clock.now(),
): ServerPositionRow[] | undefined {
  const listed = new Set(rows?.filter((row) => row.status === 'open').map((row) => row.symbol));
  const positions = overlay.positions.filter(
    ({ row, at }) => isAlive(at, now) && !listed.has(row.symbol),
  );
  overlay.positions = positions;
  return positions.length === 0 ? rows : [...positions.map(({ row }) => row), ...(rows ?? [])];
}

/** The backend's orders with those before them that it does not list yet, and without the cancelled. */
export function mergeOrdersWithOverlay(
  rows: OrderListRow[] | undefined,
  user: string | undefined,
  overlay = store.getState(),
  now = clock.now(),
): OrderListRow[] | undefined {
  const tombstones = overlay.tombstones.filter(({ at }) => isAlive(at, now));
  const cancelled = new Set(tombstones.map(({ oid }) => oid));
  const listed = new Set(rows?.map((row) => row.venueOrderId));
  const orders = overlay.orders.filter(
    ({ row, at }) =>
      isAlive(at, now) &&
      !listed.has(row.venueOrderId) &&
      !cancelled.has(row.venueOrderId) &&
      !venueSaysGone(row, at, user),
  );
  overlay.tombstones = tombstones;
  overlay.orders = orders;
  if (orders.length === 0 && (!rows || cancelled.size === 0)) return rows;
  return [
    ...orders.map(({ row }) => row),
    ...(rows ?? []).filter((row) => !cancelled.has(row.venueOrderId)),
  ];
}

const isAlive = (at: number, now: number): boolean => now - at < OVERLAY_LIFE_MS;

/**
 * Filled or cancelled at the venue. Only a read of this user's orders on the order's own lane,
 * begun after the order was added, can tell.
 */
function venueSaysGone(
  { symbol, venueOrderId }: OrderListRow,
  addedAt: number,
  user: string | undefined,
): boolean {
  const snapshot = getVenueRestingEntrySnapshot(dexOf(symbol) ?? '');
  return (
    snapshot !== undefined &&
    venueOrderId !== '' &&
    snapshot.at > addedAt &&
    snapshot.user === user?.toLowerCase() &&
    !snapshot.openOids.has(venueOrderId)
  );
}

let lastCancelled: ReadonlySet<string> = new Set();

/** Ids of the orders cancelled lately. The same set as long as it holds the same ids. */
export function tombstonedOids(): ReadonlySet<string> {
  const now = clock.now();
  const alive = store.getState().tombstones.filter(({ at }) => isAlive(at, now));
  const oids = new Set(alive.map(({ oid }) => oid));
  const isSame =
    oids.size === lastCancelled.size && [...oids].every((oid) => lastCancelled.has(oid));
  if (!isSame) lastCancelled = oids;
  return lastCancelled;
}
