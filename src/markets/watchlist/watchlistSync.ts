import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { createWatchlistSync } from './createWatchlistSync';
import { hydrateWatchlist, setWatchlistMirror } from './watchlist';
import { watchlistServer } from './watchlistServer';

/** The app's one sync of the stars. */
export const watchlistSync = createWatchlistSync(watchlistServer);

export const { queueWatchlistOp, drainWatchlistOps, syncWatchlist } = watchlistSync;

/** A step of the start: reads the stars of this device, and follows who is signed in. */
export function startWatchlist(): void {
  setWatchlistMirror(queueWatchlistOp);
  registerAuthBoundaryResetter(watchlistSync.forget);
  void hydrateWatchlist();
}
