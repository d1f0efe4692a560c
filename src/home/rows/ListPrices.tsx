import { PriceStoreKeeper } from '@/markets/PriceStoreKeeper';
import type { AssetRow } from '@/markets/rows/assetRow';
import { dexesOf } from '@/markets/universe';
import { useIsInFront } from '@/venue/screen/useIsInFront';

/** Prices by which these markets are sorted, while the screen is in front. */
export function ListPrices({ assets }: { assets: readonly AssetRow[] }) {
  return useIsInFront() && <PriceStoreKeeper dexes={dexesOf(assets)} />;
}
