import type { OrderRoad } from '@/execution/posting/orderRoad';
import { venueTimeFor } from '@/execution/posting/venueClock';
import type { OrderOwner } from '@/execution/session/orderOwner';
import type { LedgerUpdate } from '@/venue/history/ledger';
import type { LedgerWalk } from '@/venue/history/ledgerWalk';
import type { walkLedgerUpdates } from '@/venue/userAccount';
import { askUntilKnown } from './askUntilKnown';
import {
  SPOT_TRANSFER_RESOLVE_WINDOW_MS,
  SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS,
  snapshotTransferIdentity,
  type TransferIdentity,
} from './spotTransferLedger';

interface LedgerRoad extends Pick<OrderRoad, 'now' | 'wait'> {
  walkLedger: typeof walkLedgerUpdates;
}

/**
 * From when on the ledger is read before something is sent. By the clock of a phone that is hours
 * fast it would look empty.
 * @param now by the device's clock
 */
export const snapshotStart = (now: number): number =>
  (venueTimeFor(now) ?? now) - SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS;

/**
 * What the ledger shows before something is sent. Fails when it cannot be read to its end, or tells
 * no time to count from.
 * @param read gives the ledger of the last hours
 * @param isUpToDate false while the row of an earlier action is still to come that would pass for
 * the row of this one
 */
export async function identityBefore(
  owner: OrderOwner,
  road: LedgerRoad,
  read: () => Promise<LedgerWalk>,
  isUpToDate: (rows: readonly LedgerUpdate[]) => boolean,
): Promise<TransferIdentity> {
  let walk = await read();
  if (walk.complete && !isUpToDate(walk.rows)) {
    // Late rows may stand before the last ones that were read.
    const from = snapshotStart(road.now());
    const again = await askUntilKnown(owner, road, SPOT_TRANSFER_RESOLVE_WINDOW_MS, async () => {
      const next = await road.walkLedger(owner.wallet, from);
      return next.complete && isUpToDate(next.rows) ? next : 'unknown';
    });
    if (again === 'unknown') throw new Error('ledger behind');
    walk = again;
  }
  const identity = snapshotTransferIdentity(walk.rows, walk.dateHeader);
  if (!walk.complete || identity.venueAnchorMs === undefined) throw new Error('ledger unread');
  return identity;
}
