import { useState } from 'react';
import { PriceStoreKeeper } from '@/markets/PriceStoreKeeper';
import type { AssetRow } from '@/markets/rows/assetRow';
import { dexesOf } from '@/markets/universe';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';

/** Prices by which these markets are sorted, while the screen is in front. */
export function ListPrices({ assets }: { assets: readonly AssetRow[] }) {
  const [isSeen, setIsSeen] = useState(false);
  useScreenFocusChange(setIsSeen);
  return isSeen && <PriceStoreKeeper dexes={dexesOf(assets)} />;
}
