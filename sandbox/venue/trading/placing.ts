/*
 * Turns a request into orders, one leg at a time, and gives back a status for each. `placeLeg`
 * creates the order first and checks it afterwards, so a refused order is still on record with its
 * reason. An accepted trigger order waits; others may take from the book, and what is left rests
 * or is cancelled depending on `tif`. Grouped legs are linked once they are placed: siblings
 * cancel one another, and children wait for their entry.
 */
import type { OrderAction, OrderLeg, OrderLegStatus, OrderStatusWord } from '@contract/venue';
import { expectedPx, isCovered, shrinks } from '../accounts/coverage';
import { markOf } from '../accounts/margin';
import { averagePx, createOrder, firesAbove, setStatus } from '../accounts/orders';
import { bookAt } from '../world/book';
import { abs, fixed, fmtFixed, fmtUnits, isExact, ONE, times, type Fixed } from '../world/decimal';
import { isOnTick, isSpot, lotSize, type Market } from '../world/markets';
import type { Account, Order, Trigger } from '../world/records';
import type { World } from '../world/world';
import { cutToPosition, takeBook } from './matching';

const MINIMUM_VALUE = 10n * ONE;
const MOST_WORKING_ORDERS = 1_000;

interface Refusal {
  status: OrderStatusWord;
  text: string;
}

/** One status for each leg, in their order. */
export function placeOrders(
  world: World,
  account: Account,
  action: OrderAction,
  hash: string,
): OrderLegStatus[] {
  const place = (leg: OrderLeg, entry?: Order) =>
    placeLeg(world, account, action, leg, hash, entry);
  if (action.grouping === 'normalTpsl') return placeWithStops(action.orders, place);
  // Legs are placed in sequence, so a later one is checked against an account that earlier ones
  // have already changed.
  const placed = action.orders.map((leg) => place(leg));
  if (action.grouping === 'positionTpsl') {
    // Refused legs have no order and are left out of the group.
    joinSiblings(placed.flatMap(({ order }) => (order ? [order] : [])));
  }
  return placed.map(({ status }) => status);
}

interface Placed {
  status: OrderLegStatus;
  /** Null when it was refused. */
  order: Order | null;
}

function placeWithStops(
  [first, ...others]: OrderLeg[],
  place: (leg: OrderLeg, entry?: Order) => Placed,
): OrderLegStatus[] {
  if (!first) return [];
  const entry = place(first);
  // Without an entry the stops make no sense, so they are not even created and repeat the entry's
  // status.
  if (!entry.order) return [entry.status, ...others.map(() => entry.status)];
  const stops = others.map((leg) => place(leg, entry.order!));
  const armed = stops.flatMap(({ order }) => (order ? [order] : []));
  joinSiblings(armed);
  // An entry that filled at once has passed the point where children are armed. Its stops need no
  // arming, because `placeLeg` gave them no parent.
  entry.order.children = armed.map(({ oid }) => oid);
  return [entry.status, ...stops.map(({ status }) => status)];
}

/**
 * Each order lists the others: of A, B and C, A gets B and C. A single order gets an empty list.
 */
function joinSiblings(orders: Order[]): void {
  for (const order of orders) {
    order.siblings = orders.filter((other) => other !== order).map(({ oid }) => oid);
  }
}

function placeLeg(
  world: World,
  account: Account,
  action: OrderAction,
  leg: OrderLeg,
  hash: string,
  entry?: Order,
): Placed {
  // An unknown asset is the one refusal that leaves no order behind.
  const market = world.markets.byAsset.get(leg.a);
  if (!market) return { status: { error: 'Asset not found.' }, order: null };

  const trigger = 'trigger' in leg.t ? readTrigger(leg.t.trigger) : null;
  const isPositionTpsl = action.grouping === 'positionTpsl';
  // Orders on a whole position are reduce-only whatever the leg says. With size zero they follow
  // the position, and their real size is set when they fire.
  const order = createOrder(world, account, market, {
    cloid: leg.c ?? null,
    isBuy: leg.b,
    px: fixed(leg.p),
    size: fixed(leg.s),
    tif: 'limit' in leg.t ? leg.t.limit.tif : null,
    reduceOnly: leg.r || isPositionTpsl,
    trigger,
    isPositionTpsl,
    followsPosition: isPositionTpsl && fixed(leg.s) === 0n,
    // An entry that ended has filled, at least in part: its position needs the stops now.
    parent: entry && account.working.has(entry.oid) ? entry.oid : null,
    builderFee: action.builder?.f ?? 0,
  });

  const refuse = ({ status, text }: Refusal): Placed => {
    setStatus(world, account, order, status);
    return { status: { error: text }, order: null };
  };

  // The first refusal wins, so the sequence decides which message is returned. `refusedTerms` may
  // also cut the order, and `refusedMatch` has to see the smaller size. Triggers skip the match
  // and cover checks here; cover is checked when they fire.
  const refusal =
    refusedDigits(leg) ??
    refusedTerms(world, account, market, order, entry) ??
    refusedBuilder(account, action) ??
    (trigger || entry ? null : refusedMatch(world, account, market, order));
  if (refusal) return refuse(refusal);

  if (trigger) {
    setStatus(world, account, order, 'open');
    return { status: order.parent === null ? 'waitingForTrigger' : 'waitingForFill', order };
  }

  // An `Alo` order that would match has been refused by now, so it goes straight to resting.
  if (order.tif !== 'Alo') takeBook(world, account, order, hash);
  if (order.left === 0n) return { status: filledStatus(order), order };
  if (order.tif === 'Ioc') {
    // A cut lowers `size` and `left` together, so equality still means that nothing was filled.
    if (order.left === order.size) {
      return refuse({
        status: 'iocCancelRejected',
        text: 'Order could not immediately match against any resting orders.',
      });
    }
    // On record the rest is cancelled, but the caller sees the part that traded: with size 5 and 2
    // left, the status says 3 filled.
    setStatus(world, account, order, 'canceled');
    return { status: filledStatus(order), order };
  }
  setStatus(world, account, order, 'open');
  return { status: { resting: { oid: order.oid } }, order };
}

const INVALID_SIZE: Refusal = { status: 'rejected', text: 'Order has invalid size.' };
const OFF_TICK: Refusal = {
  status: 'tickRejected',
  text: 'Price must be divisible by tick size.',
};

/** A sum of floats has digits that no lot and no tick has. */
function refusedDigits({ s, p, t }: OrderLeg): Refusal | null {
  if (!isExact(s)) return INVALID_SIZE;
  return isExact(p) && ('limit' in t || isExact(t.trigger.triggerPx)) ? null : OFF_TICK;
}

/**
 * Checks the terms against market and account. It is not a pure check: a reduce-only order without
 * a trigger may be cut to the position on the way.
 */
function refusedTerms(
  world: World,
  account: Account,
  market: Market,
  order: Order,
  entry: Order | undefined,
): Refusal | null {
  const { px, size, isBuy, trigger } = order;
  if (market.delisted) return { status: 'rejected', text: 'Asset is delisted.' };
  if ((entry || order.isPositionTpsl) && !trigger) {
    return { status: 'rejected', text: 'Only take profit and stop loss orders can be grouped.' };
  }
  // Zero is a valid size only for an order that takes its size from the position later.
  if (size === 0n && !order.followsPosition) {
    return { status: 'rejected', text: 'Order has zero size.' };
  }
  if (size < 0n || size % lotSize(market) !== 0n) return INVALID_SIZE;
  if (!isOnTick(market, px) || (trigger && !isOnTick(market, trigger.px))) {
    return OFF_TICK;
  }
  const mark = markOf(world, market.coin);
  // Multiplied out to stay in whole numbers. With the mark at 100, prices from 20 to 180 pass,
  // both ends included; 181 gives 810 > 800 and is refused.
  if (abs(px - mark) * 10n > mark * 8n) {
    return {
      status: 'oracleRejected',
      text: 'Order price cannot be more than 80% away from the reference price.',
    };
  }
  // A trigger that is not ahead of its reference would be due already.
  if (trigger && !isAhead(isBuy, trigger, referencePx(mark, account, entry))) {
    return { status: 'badTriggerPxRejected', text: 'Invalid TP/SL price.' };
  }
  if (account.working.size >= MOST_WORKING_ORDERS) {
    return { status: 'rejected', text: 'Too many open orders.' };
  }
  if (entry) return null; // it waits for a position that is still to come

  if (order.reduceOnly && !shrinks(account, market.coin, isBuy)) {
    return { status: 'reduceOnlyRejected', text: 'Reduce only order would increase position.' };
  }
  // Cut before the value is measured, so the minimum applies to what can really be closed.
  // Triggers keep their size until they fire.
  if (!trigger) cutToPosition(account, order);
  const value = times(order.size, expectedPx(world, market.coin, isBuy, px));
  if (value < MINIMUM_VALUE && !closesAll(account, order)) {
    return { status: 'minTradeNtlRejected', text: 'Order must have minimum value of $10.' };
  }
  return null;
}

function refusedBuilder(account: Account, { builder }: OrderAction): Refusal | null {
  // Without an approval the limit counts as -1, so even a builder fee of zero is refused. A fee
  // equal to the approved one passes.
  if (!builder || builder.f <= (account.builderFees.get(builder.b) ?? -1)) return null;
  return { status: 'rejected', text: 'Builder fee has not been approved.' };
}

function refusedMatch(
  world: World,
  account: Account,
  market: Market,
  order: Order,
): Refusal | null {
  if (order.tif === 'Alo') {
    const { bids, asks } = bookAt(market, world.markets.tick);
    // An empty side gets a price that no order can reach, so it cannot cause a refusal. Touching
    // the other side is enough: a buy at 100 against an ask of 100 would match.
    const [bid, ask] = [bids[0]?.px ?? 0, asks[0]?.px ?? Infinity];
    if (order.isBuy ? Number(order.px) >= ask : Number(order.px) <= bid) {
      return {
        status: 'badAloPxRejected',
        text: `Post only order would have immediately matched, bbo was ${fmtUnits(bid)}@${fmtUnits(ask)}`,
      };
    }
  }
  if (isCovered(world, account, market, order)) return null;
  return isSpot(market)
    ? { status: 'insufficientSpotBalanceRejected', text: 'Insufficient spot balance.' }
    : { status: 'perpMarginRejected', text: 'Insufficient margin to place order.' };
}

/** A whole position may be closed however small it is. */
function closesAll(account: Account, { coin, reduceOnly, size, followsPosition }: Order): boolean {
  const held = abs(account.positions.get(coin)?.size ?? 0n);
  return reduceOnly && (followsPosition || size >= held);
}

/** The stops of an entry that waits for its price are judged from there. */
function referencePx(mark: Fixed, account: Account, entry: Order | undefined): Fixed {
  // An entry with a trigger of its own counts from the trigger price, not from its limit.
  return entry && account.working.has(entry.oid) ? (entry.trigger?.px ?? entry.px) : mark;
}

/**
 * Strict, while firing includes equality, so a trigger exactly at the reference is refused.
 */
const isAhead = (isBuy: boolean, trigger: Trigger, reference: Fixed): boolean =>
  firesAbove(isBuy, trigger) ? trigger.px > reference : trigger.px < reference;

function readTrigger(trigger: {
  isMarket: boolean;
  triggerPx: string;
  tpsl: 'tp' | 'sl';
}): Trigger {
  return {
    px: fixed(trigger.triggerPx),
    isMarket: trigger.isMarket,
    kind: trigger.tpsl,
    firedAt: null,
  };
}

/**
 * `size - left` is what was filled, also after a cut.
 */
function filledStatus(order: Order): OrderLegStatus {
  return {
    filled: {
      oid: order.oid,
      avgPx: averagePx(order),
      totalSz: fmtFixed(order.size - order.left),
    },
  };
}
