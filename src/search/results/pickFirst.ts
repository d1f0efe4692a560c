import { searchAssets } from '@/markets/names/searchAssets';
import { searchSpotMarkets } from '@/spot/pairs/searchSpotMarkets';
import { pickMarket, pickPair } from '../history/picks';
import type { SearchLists } from '../lists/useSearchLists';

/** Opens what fits a text best. The results on screen may still be those of a shorter one. */
export function pickFirst(text: string, { assets, pairs }: SearchLists): void {
  const [market] = searchAssets(assets, text);
  if (market) return pickMarket(market.symbol);
  const [pair] = searchSpotMarkets(pairs, text);
  if (pair) pickPair(pair.index);
}
