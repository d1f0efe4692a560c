/*
 * Watches the mark for trigger orders and sends those it reaches into the book. A fired order is
 * sized, checked for cover and matched at once. What remains rests as a limit order or is
 * cancelled, depending on its trigger.
 */
import { isCovered } from '../accounts/coverage';
import { markOf } from '../accounts/margin';
import { cancelOrder, firesAbove, setStatus } from '../accounts/orders';
import { abs, type Fixed } from '../world/decimal';
import type { Account, Order } from '../world/records';
import { marketOf, newHash, type World } from '../world/world';
import { cutToPosition, takeBook } from './matching';

/** Fires the orders whose price the mark has reached. */
export function fireTriggers(world: World, account: Account): void {
  for (const order of [...account.working.values()]) {
    if (!isReached(order, markOf(world, order.coin))) continue;
    // An order before it in this round may have taken it along.
    if (account.working.has(order.oid)) fire(world, account, order);
  }
}

function isReached({ isBuy, trigger, parent }: Order, mark: Fixed): boolean {
  // `firedAt` keeps a fired order that now rests from firing again. An order with a parent still
  // waits for its entry.
  if (!trigger || trigger.firedAt !== null || parent !== null) return false;
  return firesAbove(isBuy, trigger) ? mark >= trigger.px : mark <= trigger.px;
}

function fire(world: World, account: Account, order: Order): void {
  const market = marketOf(world, order.coin);
  order.trigger!.firedAt = world.now;
  if (order.followsPosition) {
    // The size is taken from the position as it is now. Without a position it is zero, and the
    // order is cancelled below.
    order.size = order.left = abs(account.positions.get(order.coin)?.size ?? 0n);
  }
  setStatus(world, account, order, 'triggered');

  // The position may have shrunk since the order was placed.
  cutToPosition(account, order);
  if (order.left === 0n) return cancelOrder(world, account, order, 'reduceOnlyCanceled');
  if (!isCovered(world, account, market, order)) {
    return cancelOrder(world, account, order, 'perpMarginRejected');
  }
  takeBook(world, account, order, newHash(world));
  // `takeBook` has already marked a complete fill, so nothing is left to do.
  if (order.left === 0n) return;
  if (!order.trigger!.isMarket) {
    order.tif = 'Gtc'; // what is left rests as any other limit order
    return;
  }
  // Tells an order that found no liquidity from one that filled in part.
  const isUntouched = order.left === order.size;
  cancelOrder(world, account, order, isUntouched ? 'marketOrderNoLiquidityRejected' : 'canceled');
}
