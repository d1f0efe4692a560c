import { matchingLevels } from '../world/book';
import { abs, least, times, type Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import { isSpot, type Market } from '../world/markets';
import type { Account, Order } from '../world/records';
import type { World } from '../world/world';
import { freeMargin, initialMargin, markOf, positionValue, spotHold, withdrawable } from './margin';
import { SPOT } from './money';

type Terms = Pick<Order, 'oid' | 'coin' | 'isBuy' | 'px' | 'left' | 'tookFrom'>;

/** Whether there is margin, or a spot balance, for what the order would open or add. */
export function isCovered(world: World, account: Account, market: Market, order: Terms): boolean {
  if (isSpot(market)) return isCoveredBySpot(world, account, market, order);
  const position = account.positions.get(order.coin);
  const closes = shrinks(account, order.coin, order.isBuy)
    ? least(abs(position!.size), order.left)
    : 0n;
  const opens = order.left - closes;
  if (opens === 0n) return true;
  const px = expectedPx(world, order.coin, order.isBuy, order.px);
  const freed = closes > 0n ? initialMargin(account, market, positionValue(world, position!)) : 0n;
  const needed = initialMargin(account, market, times(opens, px));
  return needed <= freeMargin(world, account, market.dex) + freed;
}

function isCoveredBySpot(world: World, account: Account, market: Market, order: Terms): boolean {
  // Everybody pays in USDC here: no account holds another dollar.
  if (market.quoteToken !== USDC) return false;
  // Once it is in the book, its own hold is there for it.
  const rests = account.working.has(order.oid);
  if (order.isBuy) {
    const ownHold = rests ? times(order.left, order.px) : 0n;
    return cost(market, world.markets.tick, order) <= withdrawable(world, account, SPOT) + ownHold;
  }
  const token = market.baseToken!;
  const held = account.spot.get(token)?.total ?? 0n;
  return order.left <= held - spotHold(account, token) + (rests ? order.left : 0n);
}

/** Whether this side of the trade makes the position smaller. */
export function shrinks(account: Account, coin: string, isBuy: boolean): boolean {
  const size = account.positions.get(coin)?.size ?? 0n;
  return isBuy ? size < 0n : size > 0n;
}

/** The price that it can trade at now, or at best later: its own price is only a bound. */
export function expectedPx(world: World, coin: string, isBuy: boolean, px: Fixed): Fixed {
  const mark = markOf(world, coin);
  return px < mark === isBuy ? px : mark;
}

/** Of a spot buy: the levels it takes, and its own price for the rest. */
function cost(market: Market, tick: number, order: Terms): Fixed {
  let left = order.left;
  let sum = 0n;
  for (const { px, sz } of matchingLevels(market, tick, order)) {
    const taken = least(left, BigInt(sz));
    sum += times(taken, BigInt(px));
    left -= taken;
  }
  return sum + times(left, order.px);
}
