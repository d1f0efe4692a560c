import { useIsInFront } from '@/venue/screen/useIsInFront';
import { PriceStoreKeeper } from '../PriceStoreKeeper';
import { dexesOf } from '../universe';
import type { AssetRow } from './assetRow';

/** Prices by which these markets are sorted, while the screen is in front. */
export function ListPrices({ assets }: { assets: readonly AssetRow[] }) {
  return useIsInFront() && <PriceStoreKeeper dexes={dexesOf(assets)} />;
}
