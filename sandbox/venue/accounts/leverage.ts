/*
 * Changes the leverage of a market and the margin of an isolated position. Both functions check
 * against the free margin of the market's dex and move money with `setAside`; a refusal leaves
 * leverage and margin as they were.
 */
import type { UpdateIsolatedMarginAction, UpdateLeverageAction } from '@contract/venue';
import type { Account } from '../world/records';
import type { World } from '../world/world';
import { holdBackLeverage } from './heldBack';
import {
  freeMargin,
  initialMargin,
  isIsolated,
  leverageOf,
  positionValue,
  unrealizedPnl,
} from './margin';
import { marginPocket, setAside } from './money';

/** Null when it was done, else why not. */
export function updateLeverage(
  world: World,
  account: Account,
  { asset, isCross, leverage }: UpdateLeverageAction,
): string | null {
  const market = world.markets.byAsset.get(asset);
  if (!market?.maxLeverage) return 'Asset not found.';
  if (leverage < 1 || leverage > market.maxLeverage) return 'Invalid leverage value.';

  const before = leverageOf(account, market);
  const position = account.positions.get(market.coin);
  // `isolated` and `isCross` are opposites, so equal values mean that the mode would change.
  if (position && before.isolated === isCross) {
    return 'Cannot switch leverage type with open position.';
  }
  // Stored before the check, because the margin functions read the leverage from the account. A
  // failed check puts the old setting back.
  account.leverage.set(market.coin, { value: leverage, isolated: !isCross });
  if (position && leverage < before.value && !isStillCovered()) {
    account.leverage.set(market.coin, before);
    return 'Insufficient margin to decrease leverage.';
  }
  holdBackLeverage(world, account, market.coin, before);
  return null;

  function isStillCovered(): boolean {
    if (isCross) return freeMargin(world, account, market!.dex) >= 0n;
    const needed = initialMargin(account, market!, positionValue(world, position!));
    // Open profit counts towards the need. Going from 10 to 4 on 1940 USDC needs 485; with 194 set
    // aside and no profit, 291 is missing.
    const missing = needed - position!.margin - unrealizedPnl(world, position!);
    if (missing <= 0n) return true;
    if (missing > freeMargin(world, account, market!.dex)) return false;
    setAside(account, marginPocket(account, market!.dex), position!, missing);
    return true;
  }
}

/** Null when it was done, else why not. */
export function updateIsolatedMargin(
  world: World,
  account: Account,
  { asset, ntli }: UpdateIsolatedMarginAction,
): string | null {
  const market = world.markets.byAsset.get(asset);
  const position = market && account.positions.get(market.coin);
  if (!market || !position || !isIsolated(account, market)) {
    return 'Cannot update isolated margin without an isolated position.';
  }
  // From millionths of a USDC to the unit of `Fixed`; negative takes margin out.
  const amount = BigInt(ntli) * 100n;
  if (amount > freeMargin(world, account, market.dex)) {
    return 'Insufficient margin to add to the position.';
  }
  const equity = position.margin + amount + unrealizedPnl(world, position);
  // Checked only on removal, so a position already short of its initial margin can still be topped
  // up.
  if (amount < 0n && equity < initialMargin(account, market, positionValue(world, position))) {
    return 'Insufficient margin to remove from the position.';
  }
  setAside(account, marginPocket(account, market.dex), position, amount);
  return null;
}
