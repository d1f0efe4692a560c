import type { OrderListRow } from '@/core/overlay/overlay';
import { sameItems } from '@/lib/sameItems';
import { dexOf, isVenueSpotCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';
import { dueRead } from './dueRead';
import type { Round } from './reconciler';
import { graceEndOf, NO_ANCHORS, withListedRows, type RowAnchors } from './rowAnchors';

/** So many lists of the venue may still hold an order that was cancelled here; then it is shown again. */
const HIDDEN_OID_RELIST_READS = 3;

export interface OrderFacts {
  wallet: string | undefined;
  /** False in a preview build: the backend's list is all there is. */
  isLive: boolean;
  backendRows: readonly OrderListRow[];
  venue: VenueOpenOrders;
  /** The builder dexes whose orders `venue` holds. */
  dexes: readonly string[];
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
  counted: Pick<VenueOpenOrders, 'triggers' | 'basicRows'> | null;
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
  counted: null,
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
  facts: OrderFacts,
  now: number,
): Round<OrderMemory, ShownOrders> {
  const last = before.wallet === facts.wallet ? before : newOrderMemory(facts.wallet);
  const { backendRows, venue, markets, cancelled } = facts;
  const oids = backendRows.map(({ venueOrderId }) => venueOrderId).filter(Boolean);
  const anchors = withListedRows(last.anchors, oids, now);
  const hidden = stillHidden(last, venue);

  const known = knownOids(venue);
  const isAnswered = facts.isLive && venue.answered && venue.answeredAt > 0;
  const listed = backendRows
    .filter((row) => isBasic(row, venue))
    .filter((row) => !(isAnswered && venueDenies(row, anchors, known, facts)));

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
    venueOnly: venue.basicRows.filter(
      (row) => isOpenPerp(row) && !claimed.has(String(row.oid)) && !cancelled.has(String(row.oid)),
    ),
    conditional: venue.triggers.filter(
      (row) => isOpenPerp(row) && !listedOids.has(String(row.oid)),
    ),
    isCancelPending: hidden.size > 0,
  });

  const graceEnds = listed
    .filter(({ venueOrderId }) => isAnswered && !known.has(venueOrderId))
    .flatMap(({ venueOrderId }) => graceEndOf(anchors, venueOrderId) ?? [])
    .filter((graceEnd) => venue.answeredAt <= graceEnd);
  const read = dueRead(graceEnds, last.askedFor, now);
  return {
    memory: { ...last, anchors, hidden, counted: venue, askedFor: read.askedFor, view },
    view,
    isReadDue: read.isDue,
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
  { venue, dexes }: OrderFacts,
): boolean {
  const graceEnd = graceEndOf(anchors, venueOrderId);
  const dex = dexOf(symbol);
  return (
    graceEnd !== null &&
    venue.answeredAt > graceEnd &&
    (dex === null || dexes.includes(dex)) &&
    !known.has(venueOrderId)
  );
}

function stillHidden(
  { hidden, counted }: OrderMemory,
  venue: VenueOpenOrders,
): ReadonlyMap<number, number> {
  const isNewList = counted?.triggers !== venue.triggers || counted.basicRows !== venue.basicRows;
  if (!isNewList || hidden.size === 0) return hidden;
  const listed = new Set([...venue.basicRows, ...venue.triggers].map(({ oid }) => oid));
  return new Map(
    [...hidden]
      .filter(([oid]) => listed.has(oid))
      .map(([oid, sightings]) => [oid, sightings + 1] as const)
      .filter(([, sightings]) => sightings < HIDDEN_OID_RELIST_READS),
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
