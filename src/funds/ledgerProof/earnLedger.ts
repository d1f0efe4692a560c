import { parseHttpDate } from '@/lib/httpDate';
import { usdcEqual } from '@/lib/usdcAmount';
import { venueDecimal } from '@/lib/venueCoin';
import type { LedgerUpdate } from '@/venue/history/ledger';
import type { LedgerWalk } from '@/venue/history/ledgerWalk';
import { isNewSince, type TransferIdentity, type TransferVerdict } from './spotTransferLedger';

/** How long after its nonce a lending action is dead at the venue. */
export const EARN_EXPIRES_AFTER_MS = 90_000;
/** The venue has to be this much past an expiry: its ledger runs a little behind its clock. */
export const EARN_EXPIRY_SLACK_MS = 30_000;

/** A lending action that was written down and may have been sent. */
export interface PendingEarnAction extends TransferIdentity {
  operation: 'supply' | 'withdraw';
  /** USDC; null for all that was lent. */
  amount: string | null;
  /** By the device's clock. */
  tapAt: number;
  nonce: number;
  /** By the venue's clock. */
  expiresAfter: number;
  /** USDC that was brought to Spot to be lent with it. */
  fromPerps?: string;
  /** What it took back is noted for its way from Spot to Perps. */
  isReturnNoted?: true;
}

/**
 * What became of a lending action whose answer was lost. Only the venue's own time proves that it
 * is dead, and only a ledger that was read to its end.
 */
export function judgeEarnAction(record: PendingEarnAction, walk: LedgerWalk): TransferVerdict {
  if (walk.rows.some((row) => ledgerRowMatchesEarn(row, record))) return 'moved';
  const venueNow = walkVenueNow(walk);
  const isDead = walk.complete && venueNow !== null && earnActionProvablyDead(record, venueNow);
  return isDead ? 'not-moved' : 'unknown';
}

/** USDC that an action has left in Spot and that belongs in Perps, by the walk that tells its outcome. */
export function usdcLeftInSpot(record: PendingEarnAction, { rows }: LedgerWalk): number {
  const row = rows.find((candidate) => ledgerRowMatchesEarn(candidate, record));
  if (!row) return Number(record.fromPerps ?? 0);
  const isDue = record.operation === 'withdraw' && !record.isReturnNoted;
  return isDue ? (venueDecimal(row.delta.amount) ?? 0) : 0;
}

export const ledgerRowMatchesEarn = (
  row: LedgerUpdate,
  {
    operation,
    amount,
    ...before
  }: Pick<PendingEarnAction, 'operation' | 'amount'> & TransferIdentity,
): boolean =>
  row.delta.type === 'borrowLend' &&
  row.delta.token === 'USDC' &&
  row.delta.operation === operation &&
  isNewSince(row, before) &&
  (amount === null ||
    (typeof row.delta.amount === 'string' && usdcEqual(row.delta.amount, amount)));

export const earnActionProvablyDead = (
  { expiresAfter }: Pick<PendingEarnAction, 'expiresAfter'>,
  venueNow: number,
): boolean => venueNow > expiresAfter + EARN_EXPIRY_SLACK_MS;

/** The venue's time when the ledger was read; null when nothing tells it. */
export function walkVenueNow({ rows, dateHeader }: LedgerWalk): number | null {
  const times = [parseHttpDate(dateHeader ?? ''), ...rows.map(({ time }) => time)];
  return times.reduce(
    (latest, time) => (time === null ? latest : Math.max(latest ?? 0, time)),
    null,
  );
}
