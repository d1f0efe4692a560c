/*
 * Matches orders against the book and keeps the account's other orders in step with the result.
 * Incoming orders and loose trades walk the levels and pay each level's price, while a resting
 * order fills at its own price. Each path trades through `execute`. For orders, the fills then go
 * through `noteFills`, which updates the totals, arms children, cancels siblings and drops
 * reduce-only orders with nothing left to close.
 */
import type { Fill } from '@contract/venue';
import { isCovered, shrinks } from '../accounts/coverage';
import { announceOrder, cancelOrder, setStatus } from '../accounts/orders';
import { matchingLevels, type Level } from '../world/book';
import { abs, fixed, least, times, type Fixed } from '../world/decimal';
import type { Account, Order } from '../world/records';
import { marketOf, newHash, type World } from '../world/world';
import { execute } from './fills';

/** Takes what the book has up to the order's price. What is left is the caller's business. */
export function takeBook(world: World, account: Account, order: Order, hash: string): void {
  const market = marketOf(world, order.coin);
  const levels = matchingLevels(market, world.markets.tick, order);
  noteFills(world, account, order, takeLevels(world, account, levels, order, order.left, hash));
  // The best price met is kept on the order, which goes to `matchingLevels` again if it rests and
  // is looked at later.
  if (levels[0]) order.tookFrom = levels[0].px;
}

/** Buys or sells at once, outside of any order, at prices up to `px`. */
export function tradeNow(
  world: World,
  account: Account,
  trade: Pick<Order, 'oid' | 'coin' | 'isBuy' | 'px' | 'builderFee'>,
  size: Fixed,
  hash: string,
): Fill[] {
  const market = marketOf(world, trade.coin);
  // There is no earlier match to take into account, hence the null. The fills returned may add up
  // to less than `size`, and the caller has to count them.
  const levels = matchingLevels(market, world.markets.tick, { ...trade, tookFrom: null });
  const fills = takeLevels(world, account, levels, trade, size, hash);
  dropIdleReduceOnly(world, account, trade.coin);
  return fills;
}

/** A resting order fills at its own price once the book comes to it. */
export function fillResting(world: World, account: Account, order: Order): void {
  const market = marketOf(world, order.coin);
  const levels = matchingLevels(market, world.markets.tick, order);
  if (!levels[0]) return;
  // The position and the balance may have changed since the order was placed, so size and cover
  // are checked again before it trades.
  cutToPosition(account, order);
  if (order.left === 0n) return cancelOrder(world, account, order, 'reduceOnlyCanceled');
  if (!isCovered(world, account, market, order)) {
    return cancelOrder(world, account, order, 'marginCanceled');
  }
  // The levels only limit the amount. A buy of 10 at 100 that meets levels of 3 and 4 fills 7 at
  // 100 and keeps 3 resting. Level sizes are plain numbers and must be whole units, or `BigInt`
  // throws.
  const offered = BigInt(levels.reduce((sum, { sz }) => sum + sz, 0));
  const { oid, isBuy, px, builderFee } = order;
  const fill = execute(world, account, market, {
    oid,
    isBuy,
    px,
    size: least(order.left, offered),
    isTaker: false,
    builderFee,
    hash: newHash(world),
  });
  order.tookFrom = levels[0].px;
  noteFills(world, account, order, [fill]);
  // A complete fill has already been reported by `noteFills` through its status.
  if (order.left > 0n) announceOrder(world, order);
}

/** A reduce-only order is never larger than what there is to close. */
export function cutToPosition(account: Account, order: Order): void {
  if (!order.reduceOnly) return;
  const held = shrinks(account, order.coin, order.isBuy)
    ? abs(account.positions.get(order.coin)!.size)
    : 0n;
  // Size and remainder shrink by the same amount, so the filled part, `size - left`, stays right.
  // With size 10, 6 left and 4 held, the excess is 2, which gives size 8 and 4 left. An order
  // smaller than the position is not enlarged.
  const excess = order.left - held;
  if (excess > 0n) {
    order.size -= excess;
    order.left = held;
  }
}

function takeLevels(
  world: World,
  account: Account,
  levels: Level[],
  { oid, coin, isBuy, builderFee }: Pick<Order, 'oid' | 'coin' | 'isBuy' | 'builderFee'>,
  size: Fixed,
  hash: string,
): Fill[] {
  const market = marketOf(world, coin);
  const fills: Fill[] = [];
  let left = size;
  // A size of 5 against levels of 3 and 4 gives two fills, 3 and then 2, each at its level's
  // price.
  for (const level of levels) {
    if (left === 0n) break;
    const taken = least(left, BigInt(level.sz));
    const trade = { oid, isBuy, px: BigInt(level.px), size: taken, isTaker: true };
    fills.push(execute(world, account, market, { ...trade, builderFee, hash }));
    left -= taken;
  }
  return fills;
}

/**
 * Carries fills over to the order. Without fills nothing changes, so an order that met no
 * liquidity keeps its siblings and children as they were.
 */
function noteFills(world: World, account: Account, order: Order, fills: Fill[]): void {
  if (fills.length === 0) return;
  for (const fill of fills) {
    order.left -= fixed(fill.sz);
    order.filledValue += times(fixed(fill.sz), fixed(fill.px));
    order.closedPnl += fixed(fill.closedPnl);
  }
  // Siblings go and children wake only on a complete fill; a partial one leaves both alone.
  if (order.left === 0n) {
    setStatus(world, account, order, 'filled');
    armChildren(account, order);
    for (const oid of order.siblings) {
      const sibling = account.working.get(oid);
      if (sibling) cancelOrder(world, account, sibling, 'siblingFilledCanceled');
    }
  }
  // Any fill may have reduced or turned the position. The order itself is exempt because the
  // function that is filling it decides what becomes of it.
  dropIdleReduceOnly(world, account, order.coin, order);
}

/** The take profit and stop loss of an entry begin to watch the mark. */
function armChildren(account: Account, entry: Order): void {
  for (const oid of entry.children) {
    const child = account.working.get(oid);
    // `fireTriggers` passes over an order as long as it has a parent.
    if (child) child.parent = null;
  }
}

/** What may only close goes when there is nothing left to close. */
export function dropIdleReduceOnly(
  world: World,
  account: Account,
  coin: string,
  except?: Order,
): void {
  for (const order of [...account.working.values()]) {
    if (order === except || order.coin !== coin || !order.reduceOnly) continue;
    // A stop that still waits for its entry is spared, since its position has yet to come.
    if (order.parent !== null || shrinks(account, order.coin, order.isBuy)) continue;
    cancelOrder(world, account, order, 'reduceOnlyCanceled');
  }
}
