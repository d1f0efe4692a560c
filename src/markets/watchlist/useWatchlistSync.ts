import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import { finished } from '@/core/attempt';
import { createRetry } from '@/core/backend/retry';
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
    let isOver = false;
    const isDue = () => watchlistSync.msSinceSync() >= WATCHLIST_SYNC_MIN_GAP_MS;
    const retry = createRetry(() => void sync(), { longestMs: WATCHLIST_SYNC_MIN_GAP_MS });
    const sync = async () => {
      await finished(() => syncWatchlist(user));
      if (isOver) return;
      if (isDue()) retry.failed();
      else retry.end();
    };
    watchlistSync.setSignedIn(true);
    void sync();
    let wasActive = appState.isActive();
    const unfollow = appState.subscribe((isActive) => {
      const isBack = isActive && !wasActive;
      wasActive = isActive;
      if (isBack && isDue()) void sync();
    });
    return () => {
      isOver = true;
      retry.end();
      watchlistSync.setSignedIn(false);
      unfollow();
    };
  }, [user]);
}
