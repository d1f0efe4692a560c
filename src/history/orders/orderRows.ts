import type { UserFill } from '@/venue/history/fills';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';
import { isConditionalType } from './orderWords';

/** One order and what became of it. Sizes are NaN where they are not known. */
export interface OrderRow {
  oid: number;
  /** The venue's name of it. */
  coin: string;
  isTrigger: boolean;
  /** In the venue's words; "Market" for an order that took what it found. */
  type: string;
  side: 'buy' | 'sell';
  reduceOnly: boolean;
  /** The venue's word. */
  status: string;
  origSz: number;
  filledSz: number;
  remainingSz: number;
  /** Null while not all of its fills are known. */
  avgPx: number | null;
  /** Null for an order at market. */
  limitPx: number | null;
  triggerPx: number | null;
  createdMs: number;
  updatedMs: number;
}

const SIZE_DECIMALS = 8;

/** Each order once, as it stands after its latest change; the latest first. */
export function mapOrders(
  changes: readonly HistoricalOrder[],
  fills: readonly UserFill[],
): OrderRow[] {
  const latest = new Map<number, HistoricalOrder>();
  const createdMs = new Map<number, number>();
  for (const change of changes) {
    const { oid, timestamp } = change.order;
    const known = latest.get(oid);
    if (!known || isLater(change, known)) latest.set(oid, change);
    createdMs.set(oid, Math.min(timestamp, createdMs.get(oid) ?? Infinity));
  }
  const filled = filledOf(fills);
  return [...latest.values()]
    .map(({ order, status, statusTimestamp }) => ({
      ...rowOf(order, filled),
      status,
      createdMs: createdMs.get(order.oid)!,
      updatedMs: statusTimestamp,
    }))
    .sort(latestFirst);
}

/** The resting orders, the latest first. */
export function mapOpenOrders(
  { basicRows, triggers }: Pick<VenueOpenOrders, 'basicRows' | 'triggers'>,
  fills: readonly UserFill[],
): OrderRow[] {
  const filled = filledOf(fills);
  return [...basicRows, ...triggers]
    .map((order) => ({
      ...rowOf({ ...order, side: order.isBuy ? 'B' : 'A' }, filled),
      status: 'open',
      createdMs: order.timestamp,
      updatedMs: order.timestamp,
    }))
    .sort(latestFirst);
}

/** An order may end in the moment in which it began to rest. */
const isLater = (change: HistoricalOrder, known: HistoricalOrder): boolean =>
  change.statusTimestamp > known.statusTimestamp ||
  (change.statusTimestamp === known.statusTimestamp &&
    known.status === 'open' &&
    change.status !== 'open');

const latestFirst = (one: OrderRow, other: OrderRow): number => other.updatedMs - one.updatedMs;

interface Filled {
  size: number;
  notional: number;
}

function filledOf(fills: readonly UserFill[]): ReadonlyMap<number, Filled> {
  const filled = new Map<number, Filled>();
  for (const { oid, px, sz } of fills) {
    const { size, notional } = filled.get(oid) ?? { size: 0, notional: 0 };
    filled.set(oid, { size: size + sz, notional: notional + px * sz });
  }
  return filled;
}

function rowOf(order: HistoricalOrder['order'], filled: ReadonlyMap<number, Filled>) {
  const { oid, coin, side, reduceOnly, orderType, tif } = order;
  const isTrigger = isConditionalType(orderType);
  const type = tif === 'Ioc' && !isTrigger ? 'Market' : orderType;
  const fills = filled.get(oid);
  const sizes = sizesOf(order, fills);
  const areAllKnown = fills && Number(fills.size.toFixed(SIZE_DECIMALS)) >= sizes.filledSz;
  return {
    oid,
    coin,
    isTrigger,
    type,
    side: side === 'B' ? ('buy' as const) : ('sell' as const),
    reduceOnly,
    ...sizes,
    // Two digits more than the venue's prices have: what follows is noise.
    avgPx: areAllKnown ? Number((fills.notional / fills.size).toPrecision(7)) : null,
    limitPx: /market/i.test(type) ? null : positive(order.limitPx),
    triggerPx: isTrigger ? positive(order.triggerPx) : null,
  };
}

function sizesOf(order: HistoricalOrder['order'], fills: Filled | undefined) {
  const placed = Number(order.origSz);
  const left = Number(order.sz);
  const remainingSz = left >= 0 ? left : NaN;
  return placed > 0 && remainingSz <= placed
    ? {
        origSz: placed,
        filledSz: Number((placed - remainingSz).toFixed(SIZE_DECIMALS)),
        remainingSz,
      }
    : { origSz: NaN, filledSz: fills?.size ?? NaN, remainingSz };
}

const positive = (figure: string | null | undefined): number | null =>
  Number(figure) > 0 ? Number(figure) : null;
