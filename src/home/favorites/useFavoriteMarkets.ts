import type { AssetRow } from '@/markets/rows/assetRow';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { useMarketsRead } from '@/markets/rows/useMarketsRead';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { spotMarketsRead, useSpotRowViews } from '@/spot/pairs/useSpotRowViews';
import { joinedPhase } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';

/** Everything that the user has starred, and the loads behind it as one. */
export function useFavoriteMarkets() {
  const keys = useWatchlist(({ symbols }) => symbols);
  const hasSpot = useSpotEnabledView() && [...keys].some((key) => key.startsWith('spot:'));
  const { assets, favorites } = useLiveMarketRows(false);
  const perpLoad = useLoadPhase(useMarketsRead({ assets }));
  const spot = useSpotRowViews(hasSpot);
  const spotLoad = useLoadPhase(spotMarketsRead(spot.markets), {
    selfRereads: !hasSpot || spot.markets.refused,
  });

  const pairs = hasSpot ? spot.rows.filter(({ isFavorite }) => isFavorite) : [];
  const loads = hasSpot ? [perpLoad, spotLoad] : [perpLoad];
  const phases = loads.map(({ phase }) => phase);
  return {
    perps: favorites,
    pairs,
    phase: joinedPhase(favorites.length + pairs.length > 0, phases),
    arePerpsOld: perpLoad.phase === 'stale',
    arePairsOld: spotLoad.phase === 'stale',
    retrying: loads.some(({ retrying }) => retrying),
    retry() {
      for (const { phase, retry } of loads) {
        if (phase === 'failed' || phase === 'stale') retry();
      }
    },
    /** How many rows are to be expected. */
    expected: Math.max(1, keys.size),
    onTogglePair: spot.onToggleFav,
  };
}

/** A starred market of either kind. */
export type FavoriteItem =
  { kind: 'perp'; key: string; row: AssetRow } | { kind: 'spot'; key: string; row: SpotRowView };

export const perpItem = (row: AssetRow): FavoriteItem => ({ kind: 'perp', key: row.symbol, row });

export const pairItem = (row: SpotRowView): FavoriteItem => ({
  kind: 'spot',
  key: `spot-${row.index}`,
  row,
});
