import { useRestoreDurableIntents } from '@/execution/order/useRestoreDurableIntents';
import { useWatchlistSync } from '@/markets/watchlist/useWatchlistSync';

/** Finishes what earlier runs of the app have left open for this user. */
export function Bookkeeping() {
  useRestoreDurableIntents();
  useWatchlistSync();
  return null;
}
