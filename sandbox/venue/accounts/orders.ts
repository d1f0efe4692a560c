/*
 * Creates orders, carries them from status to status and writes them out in the shapes that
 * answers, news and history use. `createOrder` files an order in the maps of its account and the
 * world, but the order counts as working only after `setStatus` has put it among
 * `account.working`. `setStatus` also writes a history row and a piece of news, so status changes
 * have to go through it. Cancelling uses it for the parent and then for the children that still
 * wait. Amounts are fixed-point bigints until the view functions turn them into decimal texts.
 */
import type {
  BasicOpenOrder,
  HistoricalOrder,
  OpenOrder,
  OrderStatusWord,
  Side,
  Tif,
  VenueOrderType,
} from '@contract/venue';
import { fmtFixed, ONE, ratio } from '../world/decimal';
import type { Market } from '../world/markets';
import type { Account, Order, Trigger } from '../world/records';
import { newsOf, remember, type World } from '../world/world';

/**
 * Limits the status rows of an account and, more loosely, the orders it remembers: those may grow
 * to 2,500 before they are cut back to 2,000.
 */
const HISTORY_KEPT = 2_000;

/**
 * The optional terms get their defaults in `createOrder`. Leave a key out rather than passing
 * `undefined`, which would overwrite the default.
 */
export type OrderTerms = Pick<Order, 'cloid' | 'isBuy' | 'px' | 'size' | 'tif' | 'reduceOnly'> &
  Partial<Pick<Order, 'trigger' | 'isPositionTpsl' | 'followsPosition' | 'parent' | 'builderFee'>>;

/** An order of somebody, for people and the backend. */
export interface OrderView {
  owner: string;
  oid: number;
  cloid: string | null;
  coin: string;
  side: Side;
  limitPx: string;
  origSz: string;
  /** What is left. */
  sz: string;
  filledSz: string;
  /** `""` before a fill. */
  avgPx: string;
  /** Sum over its fills. */
  closedPnl: string;
  triggerPx: string | null;
  triggerIsMarket: boolean;
  tpsl: 'tp' | 'sl' | null;
  /** When a trigger order fired, in ms. */
  triggeredAt: number | null;
  reduceOnly: boolean;
  tif: Tif | null;
  isPositionTpsl: boolean;
  /** `open` while it works, `triggered` once it fired. */
  status: OrderStatusWord;
  timestamp: number;
  statusTimestamp: number;
}

/** It has an id and a place in the books, but no status yet. */
export function createOrder(
  world: World,
  account: Account,
  market: Market,
  terms: OrderTerms,
): Order {
  // The order of the fields matters: defaults stand before `...terms` so that a given term
  // replaces them, and everything after it is set here whatever the caller passed.
  const order: Order = {
    trigger: null,
    isPositionTpsl: false,
    followsPosition: false,
    parent: null,
    builderFee: 0,
    ...terms,
    oid: world.nextOid++,
    owner: account.address,
    coin: market.coin,
    spotToken: market.baseToken,
    left: terms.size,
    filledValue: 0n,
    closedPnl: 0n,
    siblings: [],
    children: [],
    tookFrom: null,
    status: 'open',
    timestamp: world.now,
    statusTimestamp: world.now,
  };
  account.orders.set(order.oid, order);
  world.ownerOfOid.set(order.oid, account.address);
  // An order that reuses a cloid takes over the entry, so a cloid leads to the newest order that
  // carries it.
  if (order.cloid) account.oidOfCloid.set(order.cloid, order.oid);
  forgetOldOrders(world, account);
  return order;
}

/** `open` and `triggered` orders go on working; with any other word the order has ended. */
export function setStatus(
  world: World,
  account: Account,
  order: Order,
  status: OrderStatusWord,
): void {
  order.status = status;
  order.statusTimestamp = world.now;
  // Membership in `working` follows from the status alone. Setting an order that is already there,
  // as when it goes from `open` to `triggered`, keeps its place in the map.
  if (status === 'open' || status === 'triggered') account.working.set(order.oid, order);
  else account.working.delete(order.oid);
  // The row holds texts taken now, so later fills do not alter it. A trigger's `firedAt` has to be
  // set before this call, or the row would still describe the order as waiting.
  const row = { order: historicalOrder(order), status, statusTimestamp: world.now };
  remember(account.orderHistory, row, HISTORY_KEPT);
  announceOrder(world, order);
}

/** Also when only the size that is left has changed. */
export function announceOrder(world: World, order: Order): void {
  // A null cloid adds no key at all. The time is that of the announcement, which can be later than
  // the order's own `statusTimestamp` when only the size has changed.
  newsOf(world, order.owner).orders.push({
    order: { ...basicOrder(order), ...(order.cloid && { cloid: order.cloid }) },
    status: order.status,
    statusTimestamp: world.now,
  });
}

/** Ends an order, and with it the take profit and stop loss that waited for it. */
export function cancelOrder(
  world: World,
  account: Account,
  order: Order,
  status: OrderStatusWord,
): void {
  setStatus(world, account, order, status);
  for (const oid of order.children) {
    const child = account.working.get(oid);
    // Only a child that still works and still names this order as its parent is ended. It gets
    // `canceled` whatever word ended the parent, and its own children are not visited.
    if (child?.parent === order.oid) setStatus(world, account, child, 'canceled');
  }
}

/** Is in the book, and waits for no trigger. */
export const rests = ({ trigger }: Order): boolean => trigger === null || trigger.firedAt !== null;

/** Take profit and stop loss fire on the mark: which way depends on the side they trade. */
export const firesAbove = (isBuy: boolean, { kind }: Trigger): boolean => isBuy === (kind === 'sl');

/**
 * `sz` is what is left and `origSz` the whole: an order for 5 with 2 filled shows 3 and 5.
 */
export function basicOrder(order: Order): BasicOpenOrder {
  return {
    oid: order.oid,
    coin: order.coin,
    side: order.isBuy ? 'B' : 'A',
    limitPx: fmtFixed(order.px),
    sz: fmtFixed(order.left),
    origSz: fmtFixed(order.size),
    timestamp: order.timestamp,
  };
}

/**
 * Once a trigger has fired `isTrigger` turns false, while `orderType` and `triggerPx` go on
 * telling what kind of order it was. Without a trigger the price is `0.0` here, but null in
 * `orderView`.
 */
export function historicalOrder(order: Order): HistoricalOrder {
  const { trigger } = order;
  return {
    ...basicOrder(order),
    triggerPx: trigger ? fmtFixed(trigger.px) : '0.0',
    orderType: orderType(trigger),
    triggerCondition: triggerCondition(order),
    reduceOnly: order.reduceOnly,
    isTrigger: trigger !== null && trigger.firedAt === null,
    isPositionTpsl: order.isPositionTpsl,
    tif: order.tif,
    cloid: order.cloid,
  };
}

export function openOrder(account: Account, order: Order): OpenOrder {
  // Uses the same test as `cancelOrder`, so the children listed are those that a cancel would end.
  // An empty array makes `flatMap` drop the others.
  const waiting = order.children.flatMap((oid) => {
    const child = account.working.get(oid);
    return child?.parent === order.oid ? [openOrder(account, child)] : [];
  });
  return { ...historicalOrder(order), children: waiting };
}

export function orderView(order: Order): OrderView {
  const filled = order.size - order.left;
  return {
    owner: order.owner,
    oid: order.oid,
    cloid: order.cloid,
    coin: order.coin,
    side: order.isBuy ? 'B' : 'A',
    limitPx: fmtFixed(order.px),
    origSz: fmtFixed(order.size),
    sz: fmtFixed(order.left),
    filledSz: fmtFixed(filled),
    avgPx: averagePx(order),
    closedPnl: fmtFixed(order.closedPnl),
    triggerPx: order.trigger && fmtFixed(order.trigger.px),
    triggerIsMarket: order.trigger?.isMarket ?? false,
    tpsl: order.trigger?.kind ?? null,
    triggeredAt: order.trigger?.firedAt ?? null,
    reduceOnly: order.reduceOnly,
    tif: order.tif,
    isPositionTpsl: order.isPositionTpsl,
    status: order.status,
    timestamp: order.timestamp,
    statusTimestamp: order.statusTimestamp,
  };
}

/** `""` before a fill. */
export function averagePx({ size, left, filledValue }: Order): string {
  // The check also keeps the divisor from being zero. Multiplying by `ONE` restores the
  // fixed-point scale: 2 coins filled for 30 USDC average 15.
  return left === size ? '' : fmtFixed(ratio(filledValue, ONE, size - left));
}

function orderType(trigger: Trigger | null): VenueOrderType {
  if (!trigger) return 'Limit';
  if (trigger.kind === 'tp') return trigger.isMarket ? 'Take Profit Market' : 'Take Profit Limit';
  return trigger.isMarket ? 'Stop Market' : 'Stop Limit';
}

function triggerCondition({ isBuy, trigger }: Order): string {
  if (!trigger) return 'N/A';
  if (trigger.firedAt !== null) return 'Triggered';
  // For a selling stop loss `firesAbove` compares false with true and gives `below`; a selling
  // take profit compares false with false and gives `above`.
  return `Price ${firesAbove(isBuy, trigger) ? 'above' : 'below'} ${fmtFixed(trigger.px)}`;
}

function forgetOldOrders(world: World, account: Account): void {
  // The slack of a quarter means that a full account is cut once in about 500 new orders, not at
  // each one.
  if (account.orders.size <= HISTORY_KEPT * 1.25) return;
  // A Map runs in the order of insertion, so the oldest orders go first, and it allows deleting
  // the current entry on the way.
  for (const [oid, order] of account.orders) {
    if (account.orders.size <= HISTORY_KEPT) return;
    // Working orders are passed over whatever their age, so the map can stay above the limit.
    if (account.working.has(oid)) continue;
    account.orders.delete(oid);
    world.ownerOfOid.delete(oid);
    // A newer order may have taken over the cloid; its entry must survive the older one.
    if (order.cloid && account.oidOfCloid.get(order.cloid) === oid) {
      account.oidOfCloid.delete(order.cloid);
    }
  }
}
