import { clock } from '@/platform/clock';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { clearPendingSpotTransfer } from './pendingSpotTransfer';
import {
  judgeSpotTransfer,
  ledgerResolveStartTime,
  type PendingSpotTransfer,
  type TransferVerdict,
} from './spotTransferLedger';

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
  const verdict = judgeSpotTransfer(record, walk, readAt);
  if (verdict !== 'unknown') await clearPendingSpotTransfer(user, record);
  else if (!walk.complete) throw new Error('ledger incomplete');
  return verdict;
}
