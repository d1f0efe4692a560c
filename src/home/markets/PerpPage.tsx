/*
 * Narrows the shared list of markets to one page and draws it. A search replaces tab and region;
 * without one, the rows of the tab are cut to the region and sorted at their newest prices.
 * `useHeldRows` stands between the sorting and the list, so that rows do not move under a finger.
 */
import type { ComponentProps } from 'react';
import { searchAssets } from '@/markets/names/searchAssets';
import { symbolOf, type AssetRow } from '@/markets/rows/assetRow';
import { atNewestPrice } from '@/markets/rows/atNewestPrice';
import { MarketList } from '@/markets/rows/MarketList';
import { REGION_ALL } from '@/markets/rows/marketsRegion';
import { tabRows, type MarketTabKey } from '@/markets/rows/marketTabs';
import { sortAssets, type MarketSort } from '@/markets/rows/sortAssets';
import { useHeldRows, type HeldOrder } from '@/markets/rows/useHeldOrder';
import { marketCategory, marketRegion } from '@/markets/tags/marketCategory';
import type { MarketTagTable } from '@/markets/tags/marketTags';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import { useMarketsMetric } from '../rows/marketsMetric';
import { PerpMarketRow } from './PerpMarketRow';

/**
 * The three props left out are made here; the others go through to `MarketList`.
 */
interface PerpPageProps extends Omit<
  ComponentProps<typeof MarketList<AssetRow>>,
  'rows' | 'keyOf' | 'renderRow'
> {
  order: HeldOrder;
  assets: readonly AssetRow[];
  tags: MarketTagTable | null;
  tab: MarketTabKey;
  region: string;
  /** A search goes through all markets, on every page. */
  query: string;
  sort: MarketSort;
  isOld: boolean;
}

export function PerpPage({
  order,
  assets,
  tags,
  tab,
  region,
  query,
  sort,
  isOld,
  ...list
}: PerpPageProps) {
  // Selectors keep the page from drawing again when another part of a store changes.
  const metric = useMarketsMetric((chosen) => chosen.metric);
  const toggle = useWatchlist((watchlist) => watchlist.toggle);
  const isSearch = query !== '';
  // With a query, `tab` and `region` have no say: each page finds the same markets.
  const listed = isSearch
    ? searchAssets(assets, query)
    : tabRows(assets, tab, tags).filter(
        ({ symbol }) => region === REGION_ALL || marketRegion(symbol, tags) === region,
      );
  // The array names what the user chose; a new sort there takes effect without waiting, unlike a
  // new price. Search results keep the order in which `searchAssets` gives them.
  const rows = useHeldRows(order, symbolOf, listed, [tab, region, query, sort], (found) =>
    isSearch ? found : sortAssets(found.map(atNewestPrice), sort.key, sort.dir),
  );
  // `order.listProps` comes after `list`, so it wins where both carry the same prop.
  return (
    <MarketList
      {...list}
      {...order.listProps}
      rows={rows}
      keyOf={symbolOf}
      renderRow={(row) => (
        <PerpMarketRow
          row={row}
          metric={metric}
          onToggleFav={toggle}
          category={isSearch ? marketCategory(row.symbol, tags) : undefined}
          stale={isOld}
        />
      )}
    />
  );
}
