import { useState } from 'react';
import { searchAssets } from '../names/searchAssets';
import { symbolOf, type AssetRow } from '../rows/assetRow';
import { atNewestPrice } from '../rows/atNewestPrice';
import { tabRows, type MarketTabKey } from '../rows/marketTabs';
import { sortAssets } from '../rows/sortAssets';
import { createSteadyRows } from '../rows/steadyRows';
import type { MarketTagTable } from '../tags/marketTags';
import { sortInForce, type PickerSort } from './pickerSort';

interface PickerWish {
  tab: MarketTabKey;
  query: string;
  sort: PickerSort;
}

/**
 * The rows of a tab, as searched for or sorted. A tap on the same order again sorts them anew. What
 * the tab does not hold is looked for among all.
 */
export function usePickerRows(
  assets: readonly AssetRow[],
  tags: MarketTagTable | null,
  { tab, query, sort }: PickerWish,
) {
  const [steady] = useState(() => createSteadyRows(symbolOf));
  const typed = query.trim();
  const { key, dir } = sortInForce(sort);
  const wish = [tab, typed, sort];
  const inTab = tabRows(assets, tab, tags);
  if (typed === '') {
    return steady(inTab, wish, (listed) => sortAssets(listed.map(atNewestPrice), key, dir));
  }
  const found = searchAssets(inTab, typed);
  return steady(found.length > 0 ? found : searchAssets(assets, typed), wish, (rows) => rows);
}
