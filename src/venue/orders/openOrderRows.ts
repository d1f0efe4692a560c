import type { FrontendOpenOrder } from './openOrders';

/** How an order executes, once it does. Null when its type tells neither. */
export type OrderExecution = 'limit' | 'market' | null;

/** An order that waits for a price or, as a take profit or stop loss, for its parent. */
export interface TriggerOrderRow {
  oid: number;
  coin: string;
  isBuy: boolean;
  /** In the venue's words, for people to read. */
  orderType: string;
  execution: OrderExecution;
  triggerCondition: string;
  triggerPx: string;
  sz: string;
  reduceOnly: boolean;
  isPositionTpsl: boolean;
  timestamp: number;
  limitPx: string;
  origSz: string;
  /** The resting order without which this one is not yet armed. */
  pendingParentOid?: number;
}

/** A plain resting limit order. */
export interface BasicOrderRow {
  oid: number;
  coin: string;
  isBuy: boolean;
  /** In the venue's words, for people to read. */
  orderType: string;
  execution: OrderExecution;
  triggerCondition: string;
  limitPx: string;
  sz: string;
  origSz: string;
  reduceOnly: boolean;
  timestamp: number;
  tif: string | null;
  cloid: string | null;
}

/** Those that stand by themselves come first. Each is listed once. */
export function mapFrontendTriggerRows(orders: readonly FrontendOpenOrder[]): TriggerOrderRow[] {
  const rows = new Map<number, TriggerOrderRow>();
  const add = (order: FrontendOpenOrder, parent?: FrontendOpenOrder) => {
    if (!order.isTrigger || rows.has(order.oid)) return;
    rows.set(order.oid, {
      ...commonFields(order),
      triggerPx: order.triggerPx,
      isPositionTpsl: order.isPositionTpsl,
      ...(parent && { pendingParentOid: parent.oid }),
    });
  };
  orders.forEach((order) => add(order));
  orders.forEach((parent) => parent.children?.forEach((child) => add(child, parent)));
  return [...rows.values()];
}

export const mapBasicOrderRows = (orders: readonly FrontendOpenOrder[]): BasicOrderRow[] =>
  basicOrders(orders).map((order) => ({
    ...commonFields(order),
    tif: order.tif ?? null,
    cloid: order.cloid ?? null,
  }));

/** What plain orders were placed for, by order id. */
export const mapBasicOrderSizes = (orders: readonly FrontendOpenOrder[]): Map<number, number> =>
  new Map(
    basicOrders(orders)
      .map(({ oid, origSz }): [number, number] => [oid, Number(origSz)])
      .filter(([, size]) => size > 0),
  );

/** What of plain orders is filled, by order id. */
export const mapBasicOrderFills = (orders: readonly FrontendOpenOrder[]): Map<number, number> =>
  new Map(
    basicOrders(orders).flatMap(({ oid, origSz, sz }): [number, number][] => {
      const size = Number(origSz);
      const left = Number(sz);
      if (size <= 0 || left < 0 || left > size) return [];
      return [[oid, Number((size - left).toFixed(SIZE_DECIMALS))]];
    }),
  );

const SIZE_DECIMALS = 8;

const basicOrders = (orders: readonly FrontendOpenOrder[]) =>
  orders.filter(({ isTrigger }) => !isTrigger);

const commonFields = ({ side, ...order }: FrontendOpenOrder) => ({
  oid: order.oid,
  coin: order.coin,
  isBuy: side === 'B',
  orderType: order.orderType,
  execution: executionOf(order),
  triggerCondition: order.triggerCondition,
  limitPx: order.limitPx,
  sz: order.sz,
  origSz: order.origSz,
  reduceOnly: order.reduceOnly,
  timestamp: order.timestamp,
});

/** A plain order is at market only where a trigger made it one: any other rests at its price. */
function executionOf(order: Omit<FrontendOpenOrder, 'side'>): OrderExecution {
  const type = order.orderType.toLowerCase();
  const isFired = order.triggerCondition === 'Triggered';
  if (type.includes('market') && (order.isTrigger || isFired)) return 'market';
  return type.includes('limit') ? 'limit' : null;
}
