/*
 * Turns order arguments into the venue's order and cancel actions. The order builders make each
 * leg with `orderLeg` and wrap the legs in `orderAction`, whose grouping tells how they belong
 * together: an entry with its bracket, triggers on a position, or neither. Prices and sizes pass
 * through `readableFigure` on the way. The encoder writes keys in the order of these literals, so
 * that order is part of what is signed.
 */
import type { VenueAction } from './venueAction';
import { readableFigure } from './venueNumber';

export type TimeInForce = 'Gtc' | 'Ioc' | 'Alo';

export interface Trigger {
  isMarket: boolean;
  triggerPx: string;
  tpsl: 'tp' | 'sl';
}

export interface OrderBuilder {
  address: string;
  /**
   * Tenths of a basis point: 10 is 1 bp, or 0.01 %.
   */
  feeTenthsBps: number;
}

/** All prices and sizes are venue texts: `formatHlPrice`, `formatHlSize`. */
export interface OrderArguments {
  assetIndex: number;
  isBuy: boolean;
  price: string;
  size: string;
  reduceOnly: boolean;
  tif?: TimeInForce;
  cloid?: string;
  trigger?: Trigger;
  tpsl?: { tp?: BracketLeg; sl?: BracketLeg };
  builder?: OrderBuilder;
}

export interface BracketLeg {
  triggerPx: string;
  limitPx: string;
}

export function buildOrderAction(order: OrderArguments): VenueAction {
  const { assetIndex, isBuy, size, trigger, tpsl, cloid } = order;
  // Refused rather than ignored, since a trigger leg has no field that could carry the
  // time-in-force.
  if (trigger && order.tif) {
    throw new Error(
      'A trigger order has no time-in-force — post-only/IOC cannot apply to a Conditional.',
    );
  }
  if (trigger && !cloid) {
    throw new Error(
      'A Conditional order requires a client order id (its only identity while armed).',
    );
  }

  // A bracket leg closes what the entry opens: for a buy of 0.5 it is a reduce-only sell of 0.5.
  // It carries no client order id.
  const bracketLeg = (kind: 'tp' | 'sl', { triggerPx, limitPx }: BracketLeg) =>
    orderLeg({
      assetIndex,
      isBuy: !isBuy,
      price: limitPx,
      size,
      reduceOnly: true,
      type: triggerType({ isMarket: true, triggerPx, tpsl: kind }),
    });

  // Without a trigger or a time-in-force the order goes out as 'Ioc', so a caller who wants it to
  // rest must say so.
  const orders = [
    orderLeg({ ...order, type: trigger ? triggerType(trigger) : limitType(order.tif ?? 'Ioc') }),
  ];
  if (tpsl?.tp) orders.push(bracketLeg('tp', tpsl.tp));
  if (tpsl?.sl) orders.push(bracketLeg('sl', tpsl.sl));
  // The entry stands first. With a take profit there are two orders and the grouping is
  // 'normalTpsl'; an entry alone gives 'na'.
  return orderAction(orders, orders.length > 1 ? 'normalTpsl' : 'na', order.builder);
}

/** Take profits and stops that close a position: `isBuy` is the closing side. */
export function buildTriggerOrderAction({
  legs,
  builder,
  ...common
}: {
  assetIndex: number;
  isBuy: boolean;
  size: string;
  legs: readonly (Trigger & { price: string; cloid?: string })[];
  builder?: OrderBuilder;
}): VenueAction {
  // The side and size are shared by the legs, while price, trigger and client order id are each
  // leg's own.
  const orders = legs.map((leg) =>
    orderLeg({
      ...common,
      price: leg.price,
      reduceOnly: true,
      type: triggerType(leg),
      cloid: leg.cloid,
    }),
  );
  return orderAction(orders, 'positionTpsl', builder);
}

/** Closes several positions with one signature. */
export function buildBulkReduceAction(
  legs: readonly { assetIndex: number; isBuy: boolean; price: string; size: string }[],
  builder?: OrderBuilder,
): VenueAction {
  const orders = legs.map((leg) => orderLeg({ ...leg, reduceOnly: true, type: limitType('Ioc') }));
  return orderAction(orders, 'na', builder);
}

/**
 * The order id becomes a bigint so that it is encoded as uint64 even when small. `BigInt` throws
 * on a fraction.
 */
export const buildCancelAction = ({
  cancels,
}: {
  cancels: readonly { assetIndex: number; oid: number }[];
}): VenueAction => ({
  type: 'cancel',
  cancels: cancels.map(({ assetIndex, oid }) => ({ a: assetIndex, o: BigInt(oid) })),
});

const limitType = (tif: TimeInForce) => ({ limit: { tif } });

const triggerType = ({ isMarket, triggerPx, tpsl }: Trigger) => ({
  trigger: { isMarket, triggerPx: readableFigure(triggerPx), tpsl },
});

interface LegArguments {
  assetIndex: number;
  isBuy: boolean;
  price: string;
  size: string;
  reduceOnly: boolean;
  type: ReturnType<typeof limitType> | ReturnType<typeof triggerType>;
  cloid?: string;
}

/**
 * The `c` key is left out when there is no client order id: the encoder throws on an undefined
 * value.
 */
const orderLeg = ({ assetIndex, isBuy, price, size, reduceOnly, type, cloid }: LegArguments) => ({
  a: assetIndex,
  b: isBuy,
  p: readableFigure(price),
  s: readableFigure(size),
  r: reduceOnly,
  t: type,
  ...(cloid && { c: cloid }),
});

/**
 * The address is lower-cased because its text is hashed as it stands, letter case included.
 */
const orderAction = (
  orders: ReturnType<typeof orderLeg>[],
  grouping: 'na' | 'normalTpsl' | 'positionTpsl',
  builder?: OrderBuilder,
): VenueAction => ({
  type: 'order',
  orders,
  grouping,
  ...(builder && { builder: { b: builder.address.toLowerCase(), f: builder.feeTenthsBps } }),
});
