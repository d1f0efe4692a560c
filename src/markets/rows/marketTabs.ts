import { marketCategory } from '../tags/marketCategory';
import type { MarketCategory, MarketTagTable } from '../tags/marketTags';
import { MARKET_CATEGORY_LABEL_KEY as LABEL } from '../tags/tagLabels';

const TABS = [
  { key: 'favorites', labelKey: 'markets.tabFavorites' },
  { key: 'all', labelKey: 'markets.tabAll' },
  { key: 'crypto', labelKey: LABEL.crypto, categories: ['crypto'] },
  { key: 'stocks', labelKey: LABEL.stock, categories: ['stock', 'etf'] },
  { key: 'indices', labelKey: LABEL.index, categories: ['index'] },
  { key: 'commodities', labelKey: LABEL.commodity, categories: ['commodity'] },
  { key: 'fx', labelKey: LABEL.fx, categories: ['fx'] },
  { key: 'preipo', labelKey: LABEL.preipo, categories: ['preipo'], hideWhenEmpty: true },
] as const;

export type MarketTabKey = (typeof TABS)[number]['key'];

export interface MarketTab {
  key: MarketTabKey;
  /** Of the `qel` texts. */
  labelKey: (typeof TABS)[number]['labelKey'];
  /** Absent where other things than the category decide. */
  categories?: readonly MarketCategory[];
  hideWhenEmpty?: boolean;
}

/** The tabs of every list of perpetual markets. */
export const MARKET_TABS: readonly MarketTab[] = Object.freeze(TABS);

/** Also in what `buildMarketTabs` gives. */
export const ALL_TAB_INDEX = 1;

/** Where a market of each category is found, beside the tab of all. */
export const TAB_FOR_CATEGORY: Readonly<Record<MarketCategory, MarketTabKey>> = Object.freeze({
  crypto: 'crypto',
  stock: 'stocks',
  etf: 'stocks',
  preipo: 'preipo',
  index: 'indices',
  commodity: 'commodities',
  fx: 'fx',
  rates: 'all',
  other: 'all',
});

export const buildMarketTabs = (present: readonly MarketCategory[]): MarketTab[] =>
  MARKET_TABS.filter(
    ({ hideWhenEmpty, categories }) =>
      !hideWhenEmpty || categories?.some((category) => present.includes(category)),
  );

interface ListedMarket {
  symbol: string;
  dex?: string;
  isFavorite?: boolean;
}

/** The markets of one tab. */
export function tabRows<Row extends ListedMarket>(
  rows: readonly Row[],
  tab: MarketTabKey,
  tags: MarketTagTable | null,
): readonly Row[] {
  if (tab === 'all') return rows;
  if (tab === 'favorites') return rows.filter(({ isFavorite }) => isFavorite);
  // Until anything is known of their kinds, all markets of builder dexes count as stocks.
  if (tab === 'stocks' && !tags?.size) return rows.filter(({ dex }) => !!dex);
  return rows.filter(({ symbol }) => TAB_FOR_CATEGORY[marketCategory(symbol, tags)] === tab);
}

/** Nobody can say yet which markets are of this kind: an empty tab is not the answer. */
export const isTabUnknown = (tab: MarketTabKey, tags: MarketTagTable | null): boolean =>
  tags === null && (tab === 'indices' || tab === 'commodities' || tab === 'preipo');
