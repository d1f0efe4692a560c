import { useState } from 'react';
import { sortInForce, type PickerSort } from '@/markets/picker/pickerSort';
import { createSteadyRows } from '@/markets/rows/steadyRows';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import { searchSpotMarkets } from '../pairs/searchSpotMarkets';
import { sortSpotMarkets } from '../pairs/sortSpotMarkets';
import { spotFavoriteKey, type SpotMarket } from '../pairs/spotMarkets';

/**
 * The pairs of a tab, as searched for or sorted. A tap on the same order again sorts them anew. What
 * is no favourite is looked for among all.
 */
export function useSpotPickerRows(
  markets: readonly SpotMarket[],
  isFavorites: boolean,
  { query, sort }: { query: string; sort: PickerSort },
) {
  const starred = useWatchlist(({ symbols }) => symbols);
  const [steady] = useState(() => createSteadyRows<SpotMarket>(({ index }) => String(index)));
  const typed = query.trim();
  const { key, dir } = sortInForce(sort);
  const inTab = isFavorites
    ? markets.filter(({ index }) => starred.has(spotFavoriteKey(index)))
    : markets;
  const wish = [isFavorites, typed, sort];
  if (typed === '') return steady(inTab, wish, (listed) => sortSpotMarkets(listed, key, dir));
  const found = searchSpotMarkets(inTab, typed);
  return steady(found.length > 0 ? found : searchSpotMarkets(markets, typed), wish, (rows) => rows);
}
