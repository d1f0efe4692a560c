import { useState } from 'react';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import type { QueryRead } from '@/ui/loading/loadPhase';
import { useStableCallback } from '@/ui/useStableCallback';
import { spotMidsCoherentWithAccount } from '@/venue/market';
import { useHlSpotMids } from '@/venue/prices/useHlMids';
import { spotFavoriteKey, type SpotMarket } from './spotMarkets';
import { createSpotRowViews } from './spotRowViews';
import { useSpotMarkets, type SpotMarketsRead } from './useSpotMarkets';

const NO_MARKETS: readonly SpotMarket[] = [];
const NO_MIDS: ReadonlyMap<string, number> = new Map();

/**
 * The rows for lists of spot pairs, at live prices. While not `live` no price is followed, and the
 * rows carry those of the list.
 */
export function useSpotRowViews(enabled: boolean, live = enabled) {
  const markets = useSpotMarkets(enabled);
  const favorites = useWatchlist(({ symbols }) => symbols);
  const toggle = useWatchlist((watchlist) => watchlist.toggle);
  const mids = useHlSpotMids(live);
  const [rowsOf] = useState(createSpotRowViews);
  return {
    markets,
    rows: rowsOf({
      markets: (!markets.refused && markets.data) || NO_MARKETS,
      favorites,
      mids: spotMidsCoherentWithAccount() ? mids : NO_MIDS,
    }),
    onToggleFav: useStableCallback((index: number) => toggle(spotFavoriteKey(index))),
  };
}

/** The load of these rows, for `useLoadPhase`. A list that is refused has failed for good. */
export function spotMarketsRead(read: SpotMarketsRead): QueryRead<readonly SpotMarket[]> {
  const { isError, error, refetch, dataUpdatedAt } = read;
  const data = read.refused ? undefined : read.data;
  const isAwaited = data === undefined && !isError;
  return {
    data,
    isError,
    isFetching: isAwaited,
    isLoading: isAwaited,
    error: isError ? error : undefined,
    refetch,
    dataUpdatedAt: dataUpdatedAt || undefined,
  };
}
