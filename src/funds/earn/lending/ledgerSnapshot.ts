import { attempt } from '@/core/attempt';
import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import type { LedgerUpdate } from '@/venue/history/ledger';
import type { LedgerWalk } from '@/venue/history/ledgerWalk';
import { identityBefore, snapshotStart } from '../../ledgerProof/identityBefore';
import {
  SPOT_TRANSFER_ANCHOR_SLACK_MS,
  snapshotTransferIdentity,
  type TransferIdentity,
} from '../../ledgerProof/spotTransferLedger';
import { fail } from './earnErrors';
import { earnRoad, type EarnRoad } from './earnRoad';

/** A snapshot of this age is read on from its end instead of anew. */
export const EARN_PREPARE_FRESH_MS = 60_000;

interface PreparedLedgerSnapshot {
  walk: LedgerWalk;
  /** Where the walk began. */
  startTime: number;
  /** By the device's clock. */
  at: number;
}

/** By wallet in lower case. */
const prepared = new Map<string, PreparedLedgerSnapshot>();

/** Reads ahead what an Earn action needs: its tap then waits for the newest rows alone. */
export function prepareEarn(wallet: string, road = earnRoad): void {
  attempt(() => road.accountMode(wallet, ACCOUNT_MODE_FRESH_MS));
  attempt(() => snapshotWalk(wallet, road));
}

/** `identityBefore`, read on from what was read ahead. */
export async function readIdentity(
  owner: OrderOwner,
  road: EarnRoad,
  isUpToDate: (rows: readonly LedgerUpdate[]) => boolean,
): Promise<TransferIdentity> {
  const reading = identityBefore(owner, road, () => snapshotWalk(owner.wallet, road), isUpToDate);
  return still(owner, reading.catch(fail(errors.balancesUnread)));
}

/** The ledger of the last hours, to its end. */
export async function snapshotWalk(wallet: string, road: EarnRoad): Promise<LedgerWalk> {
  const owner = wallet.toLowerCase();
  const at = road.now();
  const from = snapshotStart(at);
  const known = prepared.get(owner);
  const isFresh = known && at - known.at <= EARN_PREPARE_FRESH_MS && known.startTime <= from;
  const startTime = isFresh ? known.startTime : from;
  const walk = await (isFresh ? readOn(known, wallet, road) : road.walkLedger(wallet, from));
  if (!walk.complete) throw new Error('snapshot incomplete');
  prepared.set(owner, { walk, startTime, at });
  return walk;
}

async function readOn(
  { walk, startTime }: PreparedLedgerSnapshot,
  wallet: string,
  road: EarnRoad,
): Promise<LedgerWalk> {
  const { seenHashes, venueAnchorMs } = snapshotTransferIdentity(walk.rows, walk.dateHeader);
  const from =
    venueAnchorMs === undefined ? startTime : venueAnchorMs - SPOT_TRANSFER_ANCHOR_SLACK_MS;
  const { rows, complete, dateHeader } = await road.walkLedger(wallet, from);
  const seen = new Set(seenHashes);
  return {
    rows: [...walk.rows, ...rows.filter(({ hash }) => !seen.has(hash))],
    complete,
    dateHeader: dateHeader ?? walk.dateHeader,
  };
}
