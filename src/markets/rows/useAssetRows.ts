import type { ServerMarketRow } from '@contract/backend';
import { useState } from 'react';
import { useHlAllMids } from '@/venue/prices/useHlMids';
import { useWatchlist } from '../watchlist/watchlist';
import { createAssetLists, type AssetLists } from './assetLists';

const NO_MARKETS: readonly ServerMarketRow[] = [];

/**
 * Rows for the lists of markets, at live mid prices of the main dex and the dexes named. While not
 * `live` no price is followed, and the rows carry those of the backend.
 */
export function useAssetRows(
  markets: readonly ServerMarketRow[] | undefined,
  dexes: readonly string[],
  live: boolean,
): AssetLists {
  const favorites = useWatchlist(({ symbols }) => symbols);
  const mids = useHlAllMids(dexes, live);
  const [listsOf] = useState(createAssetLists);
  return listsOf({ markets: markets ?? NO_MARKETS, favorites, mids });
}
