import type { OrderListRow } from '@/core/overlay/overlay';
import { sameItems } from '@/lib/sameItems';
import { dexOf, isVenueSpotCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';
import { dueRead, type ProofMoment } from './dueRead';
import type { Round } from './reconciler';
import { graceEndOf, NO_ANCHORS, withListedRows, type RowAnchors } from './rowAnchors';

/** So many lists of the venue may still hold an order that was cancelled here; then it is shown again. */
const HIDDEN_OID_RELIST_READS = 3;

export interface OrderRoundFacts {
  wallet: string | undefined;
  /** False in a preview build: the backend's list is all there is. */
  isLive: boolean;
  backendRows: readonly OrderListRow[];
  venue: VenueOpenOrders;
  markets: MarketDirectory;
  /** Ids of the orders that were cancelled anywhere in the app. */
  cancelled: ReadonlySet<string>;
}

export interface ShownOrders {
  /** What the backend lists and the venue does not deny. */
  listed: readonly OrderListRow[];
  /** Resting orders that only the venue knows. */
  venueOnly: readonly BasicOrderRow[];
  conditional: readonly TriggerOrderRow[];
  /** The venue may still list orders that were cancelled here: ask it often. */
  isCancelPending: boolean;
}

export interface OrderMemory {
  wallet: string | undefined;
  anchors: RowAnchors;
  /** By venue order id: how many lists have still held an order that was cancelled here. */
  hidden: ReadonlyMap<number, number>;
  /** The reads that were counted last, by dex. */
  counted: VenueOpenOrders['answeredAt'];
  askedFor: number;
  view: ShownOrders;
}

export const NO_ORDERS: ShownOrders = {
  listed: [],
  venueOnly: [],
  conditional: [],
  isCancelPending: false,
};

export const newOrderMemory = (wallet?: string): OrderMemory => ({
  wallet,
  anchors: NO_ANCHORS,
  hidden: new Map(),
  counted: new Map(),
  askedFor: 0,
  view: NO_ORDERS,
});

/** The venue has confirmed that these are cancelled. */
export const withCancelled = (memory: OrderMemory, oids: readonly number[]): OrderMemory => ({
  ...memory,
  hidden: new Map([...memory.hidden, ...oids.map((oid) => [oid, 0] as const)]),
});

/** As for positions: shown is what the one that can know says of each order. */
export function reconcileOrders(
  before: OrderMemory,
  facts: OrderRoundFacts,
  now: number,
): Round<OrderMemory, ShownOrders> {
  const last = before.wallet === facts.wallet ? before : newOrderMemory(facts.wallet);
  const { backendRows, venue, markets, cancelled } = facts;
  const oids = backendRows.map(({ venueOrderId }) => venueOrderId).filter(Boolean);
  const anchors = withListedRows(last.anchors, oids, now);
  const hidden = stillHidden(last, venue);

  const known = knownOids(venue);
  const listed = backendRows
    .filter((row) => isBasic(row, venue))
    .filter((row) => !(facts.isLive && venueDenies(row, anchors, known, venue)));

  const listedOids = new Set(listed.map(({ venueOrderId }) => venueOrderId));
  // The working leg of a bracket is listed nowhere else.
  const claimed = new Set(
    backendRows.filter((row) => !isWorkingBracketLeg(row)).map(({ venueOrderId }) => venueOrderId),
  );
  // Without a market list all but spot orders count: with the backend down they still have to show.
  const isPerp = (coin: string) => markets.has(coin) || (!markets.size && !isVenueSpotCoin(coin));
  const isOpenPerp = ({ oid, coin }: BasicOrderRow | TriggerOrderRow) =>
    facts.isLive && isPerp(coin) && !hidden.has(oid);
  const view = keptView(last.view, {
    listed,
    // Newest first, as the backend has them: no row may change its place when it answers.
    venueOnly: venue.basicRows
      .filter(
        (row) =>
          isOpenPerp(row) && !claimed.has(String(row.oid)) && !cancelled.has(String(row.oid)),
      )
      .sort((a, b) => b.oid - a.oid),
    conditional: venue.triggers.filter(
      (row) => isOpenPerp(row) && !listedOids.has(String(row.oid)),
    ),
    isCancelPending: hidden.size > 0,
  });

  const moments = listed
    .filter(({ venueOrderId }) => facts.isLive && !known.has(venueOrderId))
    .flatMap(({ venueOrderId, symbol }): ProofMoment[] => {
      const dex = dexOf(symbol) ?? '';
      const at = graceEndOf(anchors, venueOrderId);
      const readAt = venue.answeredAt.get(dex);
      return at !== null && readAt !== undefined && readAt <= at ? [{ dex, at }] : [];
    });
  const read = dueRead(moments, last.askedFor, now);
  return {
    memory: { ...last, anchors, hidden, counted: venue.answeredAt, askedFor: read.askedFor, view },
    view,
    dueDexes: read.dueDexes,
    nextAt: read.nextAt,
  };
}

const WORKING = ['resting', 'submitted', 'pending_activation'];

const isWorking = ({ state }: OrderListRow): boolean => WORKING.includes(state);

/** An order that stands in the book by itself, or has come there by its trigger. */
const isBasic = (row: OrderListRow, venue: VenueOpenOrders): boolean =>
  isWorking(row) &&
  !row.failureReason &&
  (row.orderType !== 'trigger' || firedConditionalEntry(row, venue));

export const firedConditionalEntry = (
  { orderType, triggerKind, triggerFiredAt, venueOrderId }: OrderListRow,
  { basicOrigSz }: Pick<VenueOpenOrders, 'basicOrigSz'>,
): boolean =>
  orderType === 'trigger' &&
  triggerKind === 'entry' &&
  (Boolean(triggerFiredAt) || basicOrigSz.has(Number(venueOrderId || NaN)));

const isWorkingBracketLeg = (row: OrderListRow): boolean =>
  row.orderType === 'trigger' && row.triggerKind !== 'entry' && isWorking(row);

const knownOids = (venue: VenueOpenOrders): ReadonlySet<string> =>
  new Set([...venue.basicRows, ...venue.triggers].map(({ oid }) => String(oid)));

/** The venue was asked late enough about the dex of this order, and does not have it. */
function venueDenies(
  { venueOrderId, symbol }: OrderListRow,
  anchors: RowAnchors,
  known: ReadonlySet<string>,
  { answeredAt }: VenueOpenOrders,
): boolean {
  const graceEnd = graceEndOf(anchors, venueOrderId);
  const readAt = answeredAt.get(dexOf(symbol) ?? '');
  return graceEnd !== null && readAt !== undefined && readAt > graceEnd && !known.has(venueOrderId);
}

function stillHidden(
  { hidden, counted }: OrderMemory,
  venue: VenueOpenOrders,
): ReadonlyMap<number, number> {
  const { answeredAt, basicRows, triggers } = venue;
  if (counted === answeredAt || hidden.size === 0) return hidden;
  const dexes = new Map(
    [...basicRows, ...triggers].map(({ oid, coin }) => [oid, dexOf(coin) ?? '']),
  );
  return new Map(
    [...hidden].flatMap(([oid, sightings]) => {
      const dex = dexes.get(oid);
      if (dex === undefined) return [];
      const isNewList = counted.get(dex) !== answeredAt.get(dex);
      const next = isNewList ? sightings + 1 : sightings;
      return next < HIDDEN_OID_RELIST_READS ? [[oid, next] as const] : [];
    }),
  );
}

function keptView(last: ShownOrders, next: ShownOrders): ShownOrders {
  const kept = {
    listed: sameItems(last.listed, next.listed) ? last.listed : next.listed,
    venueOnly: sameItems(last.venueOnly, next.venueOnly) ? last.venueOnly : next.venueOnly,
    conditional: sameItems(last.conditional, next.conditional)
      ? last.conditional
      : next.conditional,
    isCancelPending: next.isCancelPending,
  };
  const names = Object.keys(kept) as (keyof ShownOrders)[];
  return names.every((name) => kept[name] === last[name]) ? last : kept;
}
