import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { attempt } from '@/core/attempt';
import { appState } from '@/platform/appState';
import { syncWatchlist, watchlistSync } from './watchlistSync';

/** The app comes to the front often; the list of another device changes rarely. */
export const WATCHLIST_SYNC_MIN_GAP_MS = 60_000;

/** Keeps the stars in step with the backend for as long as somebody is signed in. */
export function useWatchlistSync(): void {
  const { status, walletAddress } = useAuth();
  const user = status === 'authenticated' ? walletAddress : undefined;
  useEffect(() => {
    if (!user) return undefined;
    const sync = () => attempt(() => syncWatchlist(user));
    watchlistSync.setSignedIn(true);
    sync();
    let wasActive = appState.isActive();
    const unfollow = appState.subscribe((isActive) => {
      const isBack = isActive && !wasActive;
      wasActive = isActive;
      if (isBack && watchlistSync.msSinceSync() >= WATCHLIST_SYNC_MIN_GAP_MS) sync();
    });
    return () => {
      watchlistSync.setSignedIn(false);
      unfollow();
    };
  }, [user]);
}
