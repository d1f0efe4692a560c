import { startWatchlist } from './watchlist/watchlistSync';

/** Reads what the lists of markets remember on this device. */
export function startMarkets(): void {
  startWatchlist();
}
