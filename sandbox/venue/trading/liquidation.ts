/*
 * Closes positions at the mark when the equity behind them falls below the maintenance margin, and
 * separately clears debts that no position backs any more. Isolated positions are judged one by
 * one on their own margin, cross positions together by the balance they share. Both kinds end in
 * `takeAway`, which cancels orders, trades through `execute` and writes one ledger entry.
 */
import { writeLedger } from '../accounts/ledger';
import {
  crossStanding,
  isIsolated,
  maintenanceMargin,
  markOf,
  positionValue,
  unrealizedPnl,
} from '../accounts/margin';
import { cashIn, coverLoss, isUnified, marginPocket } from '../accounts/money';
import { cancelOrder } from '../accounts/orders';
import { abs, fmtFixed, type Fixed } from '../world/decimal';
import type { Account, Position } from '../world/records';
import { marketOf, newHash, type World } from '../world/world';
import { execute } from './fills';

/** Takes away positions whose margin no longer covers half of what the highest leverage asks for. */
export function liquidate(world: World, account: Account): void {
  const dexes = new Set<string>();
  // A copy, because `takeAway` removes positions from the map during the loop.
  for (const position of [...account.positions.values()]) {
    const market = marketOf(world, position.coin);
    if (!isIsolated(account, market)) {
      // A unified account has one balance behind its cross positions, so they share a single key
      // and are judged once.
      dexes.add(isUnified(account) ? '' : market.dex);
      continue;
    }
    const equity = position.margin + unrealizedPnl(world, position);
    // Equity equal to the maintenance margin still holds; the cross check below draws the line at
    // the same place.
    if (equity < maintenanceMargin(market, positionValue(world, position))) {
      takeAway(world, account, [position], equity, 'Isolated');
    }
  }
  for (const dex of dexes) {
    // Measured inside the loop, so it includes what the liquidations before it did to the account.
    const { equity, maintenance } = crossStanding(world, account, dex);
    if (equity >= maintenance) continue;
    const positions = [...account.positions.values()].filter(({ coin }) => {
      const market = marketOf(world, coin);
      return !isIsolated(account, market) && (market.dex === dex || isUnified(account));
    });
    takeAway(world, account, positions, equity, 'Cross');
  }
}

/** Clears what is left of a loss once all positions behind a balance are gone. */
export function coverLosses(world: World, account: Account): void {
  for (const dex of [...account.lanes.keys(), '']) {
    const pocket = marginPocket(account, dex);
    const isInDebt = cashIn(account, pocket) < 0n;
    // As long as the standing still has a value, the debt is left where it is.
    if (isInDebt && crossStanding(world, account, dex).value === 0n) {
      coverLoss(world, account, pocket);
    }
  }
}

function takeAway(
  world: World,
  account: Account,
  positions: Position[],
  equity: Fixed,
  leverageType: 'Cross' | 'Isolated',
): void {
  const hash = newHash(world);
  const coins = new Set(positions.map(({ coin }) => coin));
  // Sizes are copied now, with their sign, because `execute` changes these same position objects
  // down to zero.
  const liquidatedPositions = positions.map(({ coin, size }) => ({ coin, szi: fmtFixed(size) }));
  // Orders on the affected coins go first, so none of them is still working while the positions
  // are closed. Orders on other coins stay.
  for (const order of [...account.working.values()]) {
    if (coins.has(order.coin)) cancelOrder(world, account, order, 'liquidatedCanceled');
  }
  for (const { coin, size } of positions) {
    // The whole position goes in one trade at the mark, without looking at the book: a long of 2
    // becomes a sale of 2. The fills share the hash of the ledger entry.
    execute(world, account, marketOf(world, coin), {
      oid: world.nextOid++,
      isBuy: size < 0n,
      px: markOf(world, coin),
      size: abs(size),
      isTaker: true,
      builderFee: 0,
      hash,
      reason: 'liquidation',
    });
  }
  // `equity` is the figure that led to the liquidation, taken before the closing trades and their
  // fees.
  writeLedger(world, account, hash, {
    type: 'liquidation',
    accountValue: fmtFixed(equity),
    leverageType,
    liquidatedPositions,
  });
}
