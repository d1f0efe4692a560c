import type { Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import type { Account, Position } from '../world/records';
import type { World } from '../world/world';

/** Where an account keeps USDC: a dex (`""` is the main one), or the spot wallet. */
export type Pocket = string;
export const SPOT: Pocket = 'spot';

export const isUnified = ({ mode }: Account): boolean =>
  mode === 'unifiedAccount' || mode === 'portfolioMargin';

/** The pocket that the perpetuals of a dex win and lose from. */
export const marginPocket = (account: Account, dex: string): Pocket =>
  isUnified(account) ? SPOT : dex;

export function cashIn(account: Account, pocket: Pocket): Fixed {
  if (pocket === SPOT) return account.spot.get(USDC)?.total ?? 0n;
  return account.lanes.get(pocket) ?? 0n;
}

/** Between an account and the venue: profit, fees, funding. */
export function settle(world: World, account: Account, pocket: Pocket, amount: Fixed): void {
  change(account, pocket, amount);
  world.venueMoney -= amount;
}

/** As `settle`, with the money that an isolated position has set aside. */
export function settleIsolated(world: World, position: Position, amount: Fixed): void {
  position.margin += amount;
  world.venueMoney -= amount;
}

/** An isolated position can lose no more than its margin: the venue takes over the rest. */
export function coverIsolatedLoss(world: World, account: Account, position: Position): void {
  const missing = -position.margin;
  if (missing <= 0n) return;
  settleIsolated(world, position, missing);
  account.lossesTakenOver += missing;
}

/** The same for a pocket that nothing stands behind any more: an account owes nothing. */
export function coverLoss(world: World, account: Account, pocket: Pocket): void {
  const missing = -cashIn(account, pocket);
  if (missing <= 0n) return;
  settle(world, account, pocket, missing);
  account.lossesTakenOver += missing;
}

/** From a pocket to the position's own margin; below 0 it goes back. */
export function setAside(
  account: Account,
  pocket: Pocket,
  position: Position,
  amount: Fixed,
): void {
  change(account, pocket, -amount);
  position.margin += amount;
}

/** Between two pockets, of one account or of two. */
export function move(
  from: { account: Account; pocket: Pocket },
  to: { account: Account; pocket: Pocket },
  amount: Fixed,
): void {
  change(from.account, from.pocket, -amount);
  change(to.account, to.pocket, amount);
  from.account.moneyIn -= amount;
  to.account.moneyIn += amount;
}

/** From outside the venue, or out of it when below 0. */
export function bring(world: World, account: Account, pocket: Pocket, amount: Fixed): void {
  change(account, pocket, amount);
  account.moneyIn += amount;
  world.moneyIn += amount;
}

export function changeSpot(account: Account, token: number, amount: Fixed, cost: Fixed): void {
  const holding = account.spot.get(token) ?? { total: 0n, cost: 0n };
  account.spot.set(token, { total: holding.total + amount, cost: holding.cost + cost });
}

/** All USDC at the venue. It only ever changes by what came in from outside or left. */
export function moneyInside(world: World): Fixed {
  let sum = world.venueMoney;
  for (const account of world.accounts.values()) {
    sum += cashIn(account, SPOT) + account.supply.value;
    for (const usdc of account.lanes.values()) sum += usdc;
    for (const position of account.positions.values()) sum += position.margin;
  }
  return sum;
}

function change(account: Account, pocket: Pocket, amount: Fixed): void {
  if (pocket === SPOT) changeSpot(account, USDC, amount, amount);
  else account.lanes.set(pocket, cashIn(account, pocket) + amount);
}
