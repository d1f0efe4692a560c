import { MARKET_TABS, type MarketTabKey } from './marketTabs';
import type { MarketSort } from './sortAssets';

export const DEFAULT_MARKET_SORT: Readonly<MarketSort> = Object.freeze({
  key: 'volume',
  dir: 'desc',
});

/** What a link to a list of markets asks for. */
export interface MarketTabParam {
  key: MarketTabKey;
  /** The figure that the list shows beside the price. */
  metric?: 'change' | 'funding' | 'oi';
  sort?: MarketSort;
}

const sorted = (metric: NonNullable<MarketTabParam['metric']>, dir: MarketSort['dir']) =>
  ({ key: 'all', metric, sort: { key: metric, dir } }) as const;

/** Words of links that are no tabs themselves. */
const OTHER_PARAMS: ReadonlyMap<string, MarketTabParam> = new Map<string, MarketTabParam>([
  ['hot', { key: 'all' }],
  ['gainers', sorted('change', 'desc')],
  ['losers', sorted('change', 'asc')],
  ['funding', sorted('funding', 'desc')],
  ['oi', sorted('oi', 'desc')],
  ['etfs', { key: 'stocks' }],
  ['rates', { key: 'all' }],
  ['other', { key: 'all' }],
]);

/** Null for a word that means nothing here. */
export function resolveMarketTabParam(param: string | null | undefined): MarketTabParam | null {
  const tab = MARKET_TABS.find(({ key }) => key === param);
  return tab ? { key: tab.key } : (OTHER_PARAMS.get(param ?? '') ?? null);
}
