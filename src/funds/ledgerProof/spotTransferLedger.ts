import { DAY_MS, HOUR_MS } from '@/lib/durations';
import { parseHttpDate } from '@/lib/httpDate';
import { usdcEqual } from '@/lib/usdcAmount';
import type { LedgerUpdate } from '@/venue/history/ledger';
import type { LedgerWalk } from '@/venue/history/ledgerWalk';

/** Between two looks at the ledger, and how long they go on. */
export const SPOT_TRANSFER_RESOLVE_INTERVAL_MS = 2000;
export const SPOT_TRANSFER_RESOLVE_WINDOW_MS = 20_000;
/** A transfer that the ledger doesn't show by then will never be made. */
export const SPOT_TRANSFER_STALE_MS = 120_000;
/** The same for a record without the venue's time: until then its clock may just be another one. */
const UNANCHORED_STALE_MS = 3 * DAY_MS;
/** How far back the ledger is read before a transfer is signed. */
export const SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS = 6 * HOUR_MS;
export const SPOT_TRANSFER_RESOLVE_LOOKBACK_MS = 600_000;
/** The venue's answers and its ledger don't keep time to the second. */
export const SPOT_TRANSFER_ANCHOR_SLACK_MS = 1000;
/** After a signature that took longer, the ledger is read again before anything is sent. */
export const SPOT_TRANSFER_RESNAPSHOT_AFTER_MS = 5000;

/** What the ledger showed before a transfer, by which the transfer's own row is told apart. */
export interface TransferIdentity {
  seenHashes: string[];
  /** The venue's time, in epoch milliseconds. */
  venueAnchorMs?: number;
}

/** A transfer between the spot and the perpetual account that was signed and may have been sent. */
export interface PendingSpotTransfer extends TransferIdentity {
  /** USDC, as it was sent. */
  amount: string;
  /** By the device's clock. */
  tapAt: number;
  /** Absent means true. */
  toPerp?: boolean;
  /** It was to be lent. What of it stays in Spot, nobody wants to have there. */
  forEarn?: boolean;
}

export type TransferVerdict = 'moved' | 'not-moved' | 'unknown';

/**
 * What became of a transfer whose answer was lost. Until it is stale the backend may still be at
 * work on it, so a ledger without it proves nothing.
 * @param readAt when the reading began, by the device's clock
 */
export function judgeSpotTransfer(
  record: PendingSpotTransfer,
  { rows, complete }: Pick<LedgerWalk, 'rows' | 'complete'>,
  readAt: number,
): TransferVerdict {
  if (rows.some((row) => ledgerRowMatchesTransfer(row, record))) return 'moved';
  const staleMs = record.venueAnchorMs === undefined ? UNANCHORED_STALE_MS : SPOT_TRANSFER_STALE_MS;
  return complete && readAt - record.tapAt > staleMs ? 'not-moved' : 'unknown';
}

export function ledgerRowMatchesTransfer(
  row: LedgerUpdate,
  { amount, toPerp = true, ...before }: PendingSpotTransfer,
): boolean {
  const { delta } = row;
  return (
    delta.type === 'accountClassTransfer' &&
    delta.toPerp === toPerp &&
    delta.usdc !== undefined &&
    usdcEqual(delta.usdc, amount) &&
    isNewSince(row, before)
  );
}

/** Whether a row of the ledger came after what was seen there. */
export const isNewSince = (
  { time, hash }: Pick<LedgerUpdate, 'time' | 'hash'>,
  { seenHashes, venueAnchorMs }: TransferIdentity,
): boolean =>
  !seenHashes.includes(hash) &&
  (venueAnchorMs === undefined || time >= venueAnchorMs - SPOT_TRANSFER_ANCHOR_SLACK_MS);

/** From when on the ledger has to be read to find the transfer. */
export const ledgerResolveStartTime = ({
  venueAnchorMs,
  tapAt,
}: Pick<PendingSpotTransfer, 'venueAnchorMs' | 'tapAt'>): number =>
  venueAnchorMs === undefined
    ? tapAt - SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS
    : venueAnchorMs - SPOT_TRANSFER_RESOLVE_LOOKBACK_MS;

/** @param dateHeader the venue's clock, for a ledger without rows */
export function snapshotTransferIdentity(
  rows: readonly LedgerUpdate[],
  dateHeader: string | null,
): TransferIdentity {
  const seenHashes = rows.map(({ hash }) => hash);
  const venueAnchorMs = rows.length > 0 ? newestOf(rows) : venueTime(dateHeader);
  return venueAnchorMs === undefined ? { seenHashes } : { seenHashes, venueAnchorMs };
}

const newestOf = (rows: readonly LedgerUpdate[]): number =>
  rows.reduce((newest, { time }) => Math.max(newest, time), 0);

const EARLIEST_VENUE_TIME_MS = 1_600_000_000_000;
const LATEST_VENUE_TIME_MS = 4_000_000_000_000;

function venueTime(dateHeader: string | null): number | undefined {
  const time = parseHttpDate(dateHeader ?? '');
  const isPlausible = time !== null && time > EARLIEST_VENUE_TIME_MS && time < LATEST_VENUE_TIME_MS;
  return isPlausible ? time : undefined;
}
