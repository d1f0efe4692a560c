import { dexesOf } from '../universe';
import { useMarkets } from '../useMarkets';
import type { AssetLists } from './assetLists';
import { useAssetRows } from './useAssetRows';

/** The rows of all perpetual markets. */
export function useLiveMarketRows(live = true): AssetLists {
  const { data: markets } = useMarkets();
  return useAssetRows(markets, dexesOf(markets), live);
}
