import { sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { clearPendingSpotTransfer, getPendingSpotTransfer } from './pendingSpotTransfer';
import { readBalancesAgain } from './relaySpotTransfer';
import {
  judgeSpotTransfer,
  ledgerResolveStartTime,
  SPOT_TRANSFER_RESOLVE_INTERVAL_MS,
  SPOT_TRANSFER_RESOLVE_WINDOW_MS,
  SPOT_TRANSFER_STALE_MS,
  type PendingSpotTransfer,
  type TransferVerdict,
} from './spotTransferLedger';

/** What the answers to this run's own submits have told; "unknown" while one is awaited. */
const answers = new WeakMap<PendingSpotTransfer, TransferVerdict>();

export const noteTransferAnswer = (record: PendingSpotTransfer, verdict: TransferVerdict): void =>
  void answers.set(record, verdict);

/** For a submit whose answer will never come. */
export const forgetTransferAnswer = (record: PendingSpotTransfer): void =>
  void answers.delete(record);

/**
 * Asks the ledger once what became of a transfer, and forgets its record when that is known. Fails
 * when the ledger cannot be read, or not to its end.
 */
export async function settleSpotTransfer(
  user: string,
  record: PendingSpotTransfer,
): Promise<TransferVerdict> {
  const readAt = clock.now();
  const walk = await walkLedgerUpdates(user, ledgerResolveStartTime(record));
  const answer = answers.get(record);
  if (answer && answer !== 'unknown') return answer;
  const verdict = judgeSpotTransfer(record, walk, readAt);
  if (verdict === 'unknown' && !walk.complete) throw new Error('ledger incomplete');
  // A phone that slept may still be waiting for an answer, however old the transfer is.
  if (verdict === 'unknown' || (verdict === 'not-moved' && answer)) return 'unknown';
  if (getPendingSpotTransfer(user) === record) {
    await clearPendingSpotTransfer(user, record);
    readBalancesAgain(user);
  }
  return verdict;
}

/** The same, again and again for a while. Ends early for somebody who no longer looks. */
export async function followSpotTransfer(
  user: string,
  record: PendingSpotTransfer,
  isWatched: () => boolean,
): Promise<TransferVerdict> {
  const startedAt = clock.monotonic();
  for (;;) {
    const wasStale = clock.now() - record.tapAt > SPOT_TRANSFER_STALE_MS;
    const verdict = await settleSpotTransfer(user, record);
    const isOver = clock.monotonic() - startedAt >= SPOT_TRANSFER_RESOLVE_WINDOW_MS;
    if (verdict !== 'unknown' || wasStale || isOver || !isWatched()) return verdict;
    await new Promise<void>((resolve) => sureTimeout(resolve, SPOT_TRANSFER_RESOLVE_INTERVAL_MS));
    if (!isWatched()) return 'unknown';
  }
}
