import { abs, most, ONE, ratio, times, toMillionths, type Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import { markPx, type Market } from '../world/markets';
import type { Account, LeverageSetting, Position } from '../world/records';
import { marketOf, type World } from '../world/world';
import { cashIn, isUnified, marginPocket, SPOT } from './money';
import { rests } from './orders';

const USUAL_LEVERAGE = 20;

/** The cross positions that stand or fall together, and the money behind them. */
export interface Standing {
  equity: Fixed;
  marginUsed: Fixed;
  maintenance: Fixed;
  value: Fixed;
  unrealized: Fixed;
}

/** Of one dex; a unified account has one balance behind all of them. */
export function crossStanding(world: World, account: Account, dex: string): Standing {
  const standing = { marginUsed: 0n, maintenance: 0n, value: 0n, unrealized: 0n };
  for (const position of account.positions.values()) {
    const market = marketOf(world, position.coin);
    if (isIsolated(account, market) || (market.dex !== dex && !isUnified(account))) continue;
    const value = positionValue(world, position);
    standing.value += value;
    standing.marginUsed += initialMargin(account, market, value);
    standing.maintenance += maintenanceMargin(market, value);
    standing.unrealized += unrealizedPnl(world, position);
  }
  const cash = cashIn(account, marginPocket(account, dex)) - spotOrderHold(account, dex);
  return { ...standing, equity: cash + standing.unrealized };
}

/** What new positions may use. A unified account shows no profit before it is made, and uses none. */
export function freeMargin(world: World, account: Account, dex: string): Fixed {
  const { equity, marginUsed, unrealized } = crossStanding(world, account, dex);
  const unspendable = isUnified(account) ? most(0n, unrealized) : 0n;
  return equity - unspendable - marginUsed;
}

/** What may leave a pocket: a tenth of the value of all positions stays, whatever their leverage. */
export function withdrawable(world: World, account: Account, pocket: string): Fixed {
  if (pocket === SPOT && !isUnified(account)) {
    return most(0n, cashIn(account, SPOT) - spotHold(account));
  }
  if (isUnified(account)) return pocket === SPOT ? most(0n, freeMargin(world, account, '')) : 0n;
  const { equity, marginUsed, value } = crossStanding(world, account, pocket);
  return most(0n, equity - most(marginUsed, value / 10n));
}

export function leverageOf(account: Account, market: Market): LeverageSetting {
  const usual = { value: Math.min(USUAL_LEVERAGE, market.maxLeverage), isolated: false };
  return account.leverage.get(market.coin) ?? usual;
}

export const isIsolated = (account: Account, market: Market): boolean =>
  leverageOf(account, market).isolated;

/** Rounded up, so that it never covers less than it should. */
export function initialMargin(account: Account, market: Market, value: Fixed): Fixed {
  const leverage = BigInt(leverageOf(account, market).value);
  return toMillionths((value + leverage - 1n) / leverage);
}

/** Half of what the highest leverage asks for. */
export const maintenanceMargin = (market: Market, value: Fixed): Fixed =>
  value / BigInt(2 * market.maxLeverage);

export const positionValue = (world: World, { coin, size }: Position): Fixed =>
  times(abs(size), markOf(world, coin));

export const unrealizedPnl = (world: World, { coin, size, cost }: Position): Fixed =>
  times(size, markOf(world, coin)) - cost;

export const markOf = (world: World, coin: string): Fixed =>
  markPx(marketOf(world, coin), world.markets.tick);

/** The mark at which the position is taken away while all others stand still; null when none is. */
export function liquidationPx(world: World, account: Account, position: Position): Fixed | null {
  const market = marketOf(world, position.coin);
  const { equity, maintenance } = isIsolated(account, market)
    ? {
        equity: position.margin + unrealizedPnl(world, position),
        maintenance: maintenanceMargin(market, positionValue(world, position)),
      }
    : crossStanding(world, account, market.dex);
  // Along the way the maintenance margin shrinks or grows with the price.
  const steps = 2n * BigInt(market.maxLeverage);
  const side = position.size > 0n ? 1n : -1n;
  const room = ratio(equity - maintenance, ONE * steps, position.size * side);
  const px = markOf(world, position.coin) - (side * room) / (steps - side);
  return px > 0n ? px : null;
}

/** USDC and coins that wait in resting spot orders. */
export function spotHold(account: Account, token = USDC): Fixed {
  let hold = 0n;
  for (const order of account.working.values()) {
    if (order.spotToken !== null && rests(order)) {
      if (order.isBuy && token === USDC) hold += times(order.left, order.px);
      if (!order.isBuy && token === order.spotToken) hold += order.left;
    }
  }
  return hold;
}

const spotOrderHold = (account: Account, dex: string): Fixed =>
  marginPocket(account, dex) === SPOT ? spotHold(account) : 0n;
