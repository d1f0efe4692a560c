import { ONE, times, type Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import type { Account, WorthSample } from '../world/records';
import type { World } from '../world/world';
import { suppliedValue } from './earn';
import { markOf, unrealizedPnl } from './margin';

/** All the money of an account at this moment, and what it has made of what was paid in. */
export function worthNow(world: World, account: Account): WorthSample {
  let perpValue = 0n;
  let unrealized = 0n;
  for (const usdc of account.lanes.values()) perpValue += usdc;
  for (const position of account.positions.values()) {
    unrealized += unrealizedPnl(world, position);
    perpValue += position.margin;
  }
  perpValue += unrealized;
  let value = perpValue + suppliedValue(account, world.now);
  for (const [token, { total }] of account.spot) value += times(total, priceOf(world, token));
  return {
    time: world.now,
    value,
    pnl: value - account.moneyIn,
    perpValue,
    perpPnl: account.perpProfit + unrealized,
  };
}

/** In USDC. */
export function priceOf(world: World, token: number): Fixed {
  if (token === USDC) return ONE;
  const pair = world.markets.list.find(({ baseToken }) => baseToken === token);
  // Another dollar is only ever paid with, never bought.
  return pair ? markOf(world, pair.coin) : ONE;
}
