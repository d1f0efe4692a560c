import type { ColumnSort } from '@/markets/rows/columnSort';
import { searchSpotMarkets } from './searchSpotMarkets';
import { newListingsOrder, sortSpotMarkets, type SpotSortKey } from './sortSpotMarkets';
import type { SpotRowView } from './spotRowViews';

export type SpotSort = ColumnSort<SpotSortKey>;

interface SpotTab {
  labelKey: `markets.${string}`;
  /** How a link names it. */
  param: string;
  /** Of its rows, until the user wishes for another. Null: no column tells it. */
  sort: SpotSort | null;
}

const VOLUME: SpotSort = { key: 'volume', dir: 'desc' };

export const SPOT_TABS = [
  { labelKey: 'markets.tabFavorites', param: 'favorites', sort: VOLUME },
  { labelKey: 'markets.tabHot', param: 'hot', sort: VOLUME },
  { labelKey: 'markets.tabGainers', param: 'gainers', sort: { key: 'change', dir: 'desc' } },
  { labelKey: 'markets.tabLosers', param: 'losers', sort: { key: 'change', dir: 'asc' } },
  { labelKey: 'markets.tabNewListings', param: 'new', sort: null },
] as const satisfies readonly SpotTab[];

export const SPOT_TAB_FAVORITES = 0;
export const SPOT_TAB_HOT = 1;
export const SPOT_TAB_NEW = 4;

/** The tab that a link asks for; null for none of this list. */
export function spotTabOfParam(param: string | undefined): number | null {
  const index = SPOT_TABS.findIndex((tab) => tab.param === param);
  return index < 0 ? null : index;
}

/** The rows of one tab. A search finds the best match first, whatever the user's order is. */
export function spotTabRows(
  rows: readonly SpotRowView[],
  tab: number,
  query: string,
  sort: SpotSort | null,
): SpotRowView[] {
  const listed =
    tab === SPOT_TAB_NEW
      ? newListingsOrder(rows)
      : rows.filter(({ isFavorite }) => isFavorite || tab !== SPOT_TAB_FAVORITES);
  if (query.trim() !== '') return searchSpotMarkets(listed, query);
  const order = sort ?? SPOT_TABS[tab]!.sort;
  return order ? sortSpotMarkets(listed, order.key, order.dir) : listed;
}
