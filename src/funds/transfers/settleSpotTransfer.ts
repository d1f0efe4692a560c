import { sureSleep } from '@/core/timers/sureSleep';
import { clock } from '@/platform/clock';
import { walkLedgerUpdates } from '@/venue/userAccount';
import {
  clearPendingSpotTransfer,
  getPendingSpotTransfer,
} from '../ledgerProof/pendingSpotTransfer';
import {
  judgeSpotTransfer,
  ledgerResolveStartTime,
  SPOT_TRANSFER_RESOLVE_INTERVAL_MS,
  SPOT_TRANSFER_RESOLVE_WINDOW_MS,
  SPOT_TRANSFER_STALE_MS,
  type PendingSpotTransfer,
  type TransferVerdict,
} from '../ledgerProof/spotTransferLedger';
import { readBalancesAgain } from './relaySpotTransfer';
import { noteOwnTransfer } from './spotArrival';

/** What is known of the transfers of this run; "unknown" while the answer to a submit is awaited. */
const verdicts = new WeakMap<PendingSpotTransfer, TransferVerdict>();

export const noteTransferVerdict = (record: PendingSpotTransfer, verdict: TransferVerdict): void =>
  void verdicts.set(record, verdict);

/** The answer to the submit will never come: from now on only the ledger can tell. */
export function noteAnswerLost(record: PendingSpotTransfer): void {
  if (isAnswerAwaited(record)) verdicts.delete(record);
}

const isAnswerAwaited = (record: PendingSpotTransfer) => verdicts.get(record) === 'unknown';

const knownVerdict = (record: PendingSpotTransfer) =>
  isAnswerAwaited(record) ? undefined : verdicts.get(record);

/**
 * Asks the ledger once what became of a transfer, and forgets its record when that is known. Fails
 * when the ledger cannot be read, or not to its end.
 */
export async function settleSpotTransfer(
  user: string,
  record: PendingSpotTransfer,
): Promise<TransferVerdict> {
  const known = knownVerdict(record);
  if (known) {
    await clearPendingSpotTransfer(user, record);
    return known;
  }
  const readAt = clock.now();
  const walk = await walkLedgerUpdates(user, ledgerResolveStartTime(record));
  const verdict = knownVerdict(record) ?? judgeSpotTransfer(record, walk, readAt);
  if (verdict === 'unknown' && !walk.complete) throw new Error('ledger incomplete');
  // A phone that slept may still be waiting for an answer, however old the transfer is.
  if (verdict === 'unknown' || (verdict === 'not-moved' && isAnswerAwaited(record))) {
    return 'unknown';
  }
  noteTransferVerdict(record, verdict);
  if (getPendingSpotTransfer(user) === record) {
    if (verdict === 'moved') await noteOwnTransfer(user, record);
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
    await sureSleep(SPOT_TRANSFER_RESOLVE_INTERVAL_MS);
    if (!isWatched()) return 'unknown';
  }
}
