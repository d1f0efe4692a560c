import type { AssetRow } from '@/markets/rows/assetRow';
import { resolveMarketTabParam, DEFAULT_MARKET_SORT } from '@/markets/rows/marketTabParam';
import { tabRows } from '@/markets/rows/marketTabs';
import { sortAssets } from '@/markets/rows/sortAssets';
import type { MarketTagTable } from '@/markets/tags/marketTags';

/** The lists of perpetual markets on Home. Each begins one that the markets tab has in full. */
export const HOME_STRIPS = [
  { labelKey: 'home.tabHot', tab: 'hot' },
  { labelKey: 'home.tabGainers', tab: 'gainers' },
  { labelKey: 'home.tabLosers', tab: 'losers' },
  { labelKey: 'home.tabStocks', tab: 'stocks' },
  { labelKey: 'home.tabFunding', tab: 'funding' },
  { labelKey: 'home.tabOpenInterest', tab: 'oi' },
] as const;

export type StripTab = (typeof HOME_STRIPS)[number]['tab'];

/** The figure that its rows show. */
export const stripMetric = (tab: StripTab) => resolveMarketTabParam(tab)?.metric ?? 'change';

export const stripMarkets = (
  assets: readonly AssetRow[],
  tab: StripTab,
  tags: MarketTagTable | null,
): readonly AssetRow[] => (tab === 'stocks' ? tabRows(assets, tab, tags) : assets);

export function stripOrder(rows: readonly AssetRow[], tab: StripTab): AssetRow[] {
  const { key, dir } = resolveMarketTabParam(tab)?.sort ?? DEFAULT_MARKET_SORT;
  return sortAssets(rows, key, dir);
}
