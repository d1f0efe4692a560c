import { searchAssets } from '@/markets/names/searchAssets';
import { searchSpotMarkets } from '@/spot/pairs/searchSpotMarkets';
import { pickMarket, pickPair } from '../history/picks';
import type { SearchLists } from '../lists/useSearchLists';

/** Opens what fits a text best. The results on screen may still be those of a shorter one. */
export function pickFirst(text: string, { assets, pairs }: SearchLists): void {
  const [market] = searchAssets(assets, text);
  const [pair] = searchSpotMarkets(pairs, text);
  // Only coins are written as "HYPE/USDC" where one trades them.
  const isPair = pair && (!market || text.includes('/'));
  if (isPair) pickPair(pair.index);
  else if (market) pickMarket(market.symbol);
}
