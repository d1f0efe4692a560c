/*
 * Records an account's money movements under the hash of their action, visible at once unless
 * `holdBackLedger` later postpones them, and notifies the account's listeners.
 */
import type { LedgerDelta } from '@contract/venue';
import type { Account } from '../world/records';
import { newsOf, remember, type World } from '../world/world';

const ROWS_KEPT = 5_000;

export function writeLedger(
  world: World,
  account: Account,
  hash: string,
  delta: LedgerDelta,
): void {
  const row = { time: world.now, hash, delta };
  remember(account.ledger, { row, visibleFrom: world.now }, ROWS_KEPT);
  newsOf(world, account.address);
}
