import { useRestoreDurableIntents } from '@/execution/order/useRestoreDurableIntents';
import { useWithdrawRecordDrain } from '@/funds/withdrawing/submission/useWithdrawRecordDrain';
import { useWatchlistSync } from '@/markets/watchlist/useWatchlistSync';

/** Finishes what earlier runs of the app have left open for this user. */
export function Bookkeeping() {
  useRestoreDurableIntents();
  useWithdrawRecordDrain();
  useWatchlistSync();
  return null;
}
