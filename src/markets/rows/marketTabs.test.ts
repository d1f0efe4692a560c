import { expect, test } from 'vitest';
import type { MarketTagTable } from '../tags/marketTags';
import { regionInForce } from './marketsRegion';
import { resolveMarketTabParam } from './marketTabParam';
import {
  ALL_TAB_INDEX,
  buildMarketTabs,
  isTabUnknown,
  tabRows,
  type MarketTabKey,
} from './marketTabs';

const TAGS: MarketTagTable = new Map([
  ['TSLA', { category: 'stock' }],
  ['SPY', { category: 'etf' }],
  ['GOLD', { category: 'commodity' }],
  ['T10Y', { category: 'rates' }],
]);

const ROWS = ['BTC', 'xyz:TSLA', 'xyz:SPY', 'xyz:GOLD', 'xyz:T10Y', 'xyz:EUR'].map((symbol) => ({
  symbol,
  dex: symbol.includes(':') ? 'xyz' : undefined,
  isFavorite: symbol === 'BTC' || symbol === 'xyz:GOLD',
}));

const symbols = (rows: readonly { symbol: string }[]) => rows.map(({ symbol }) => symbol);

test.each<[MarketTabKey, string[]]>([
  ['favorites', ['BTC', 'xyz:GOLD']],
  ['all', symbols(ROWS)],
  ['crypto', ['BTC']],
  ['stocks', ['xyz:TSLA', 'xyz:SPY']],
  ['commodities', ['xyz:GOLD']],
  ['fx', ['xyz:EUR']],
  ['indices', []],
])('the tab %s holds %j', (tab, held) => {
  expect(symbols(tabRows(ROWS, tab, TAGS))).toEqual(held);
});

test('before any kind is known, all markets of builders count as stocks', () => {
  expect(tabRows(ROWS, 'stocks', new Map())).toHaveLength(5);
  expect(tabRows(ROWS, 'stocks', null)).toHaveLength(5);
  expect(isTabUnknown('indices', null)).toBe(true);
  expect(isTabUnknown('indices', TAGS)).toBe(false);
  expect(isTabUnknown('crypto', null)).toBe(false);
});

test('only the tab before the listing of a company may be missing', () => {
  expect(buildMarketTabs(['rates', 'other'])).toHaveLength(7);
  expect(buildMarketTabs(['preipo']).at(-1)?.key).toBe('preipo');
  expect(buildMarketTabs([])[ALL_TAB_INDEX]?.key).toBe('all');
});

test.each([
  ['favorites', { key: 'favorites' }],
  ['losers', { key: 'all', metric: 'change', sort: { key: 'change', dir: 'asc' } }],
  ['etfs', { key: 'stocks' }],
  ['Gainers', null],
  ['new', null],
  ['', null],
  [undefined, null],
])('a link with the tab "%s" asks for %j', (param, asked) => {
  expect(resolveMarketTabParam(param)).toEqual(asked);
});

test('a region without markets is out of force', () => {
  expect(regionInForce('KR', ['US', 'KR'])).toBe('KR');
  expect(regionInForce('KR', ['US'])).toBe('');
  expect(regionInForce('KR')).toBe('');
});
