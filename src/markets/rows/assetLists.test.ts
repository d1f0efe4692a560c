import type { ServerMarketRow } from '@contract/backend';
import { expect, test } from 'vitest';
import { createAssetLists } from './assetLists';
import { marketToAssetRow } from './assetRow';
import { sortAssets } from './sortAssets';

const market = (symbol: string, change: Partial<ServerMarketRow> = {}): ServerMarketRow => ({
  symbol,
  name: symbol,
  dex: symbol.includes(':') ? symbol.split(':')[0]! : '',
  szDecimals: 3,
  price: '100',
  change24hPct: '25',
  fundingRate: '0.0001',
  volume24h: '5000',
  openInterest: '',
  ...change,
});

const NONE: ReadonlySet<string> = new Set();
const symbols = (rows: readonly { symbol: string }[]) => rows.map(({ symbol }) => symbol);

test.each([
  ['the listed price', {}, undefined, { price: 100, change24hPct: 25, prevDayPx: 80 }],
  ['a live price', {}, 90, { price: 90, change24hPct: 12.5, prevDayPx: 80 }],
  ['a mid of nothing', {}, 0, { price: 100, change24hPct: 25, prevDayPx: 80 }],
  ['no listed price', { price: '0' }, 90, { price: 90, change24hPct: 25 }],
  ['a market that lost all', { change24hPct: '-100' }, 90, { price: 90, change24hPct: -100 }],
])('a row with %s', (_, change, mid, prices) => {
  expect(marketToAssetRow(market('BTC', change), NONE, mid)).toEqual({
    symbol: 'BTC',
    name: 'BTC',
    szDecimals: 3,
    fundingRate: 0.0001,
    volume: 5000,
    isFavorite: false,
    ...prices,
  });
});

test('rows and lists stay the same objects until they change', () => {
  const listsOf = createAssetLists();
  const facts = { markets: [market('BTC'), market('ETH')], favorites: NONE, mids: new Map() };
  const first = listsOf(facts);
  const again = listsOf({ ...facts, markets: [market('BTC'), market('ETH')] });
  expect(again).toEqual(first);
  expect(again.assets).toBe(first.assets);
  expect(again.allAssets).toBe(first.allAssets);
  expect(again.favorites).toBe(first.favorites);

  const moved = listsOf({ ...facts, mids: new Map([['ETH', 101]]) });
  expect(moved.assets).not.toBe(first.assets);
  expect(moved.assets[0]).toBe(first.assets[0]);
  expect(moved.assets[1]!.price).toBe(101);
});

test('a market that comes back in the place of another is seen', () => {
  const listsOf = createAssetLists();
  const lists = [
    ['BTC', 'ETH'],
    ['BTC', 'SOL'],
    ['SOL', 'ETH'],
  ].map((listed) =>
    listsOf({ markets: listed.map((symbol) => market(symbol)), favorites: NONE, mids: new Map() }),
  );
  expect(lists.map(({ assets }) => symbols(assets))).toEqual([
    ['BTC', 'ETH'],
    ['BTC', 'SOL'],
    ['SOL', 'ETH'],
  ]);
});

test('a starred listing stays beside the one that trades more', () => {
  const markets = [market('xyz:GOLD'), market('abc:GOLD', { volume24h: '9000' }), market('BTC')];
  const lists = createAssetLists()({
    markets,
    favorites: new Set(['xyz:GOLD']),
    mids: new Map(),
  });
  expect(symbols(lists.assets)).toEqual(['xyz:GOLD', 'abc:GOLD', 'BTC']);
  expect(symbols(lists.favorites)).toEqual(['xyz:GOLD']);
  const unstarred = createAssetLists()({ markets, favorites: NONE, mids: new Map() });
  expect(symbols(unstarred.assets)).toEqual(['abc:GOLD', 'BTC']);
});

test('markets without a figure come last, and equal ones keep their order', () => {
  const rows = [
    market('A', { volume24h: '', change24hPct: 'n/a' }),
    market('B', { change24hPct: '-3' }),
    market('C', { change24hPct: '4' }),
    market('D', { volume24h: '9000', change24hPct: '-3' }),
  ].map((listed) => marketToAssetRow(listed, NONE));
  expect(symbols(sortAssets(rows, 'volume', 'desc'))).toEqual(['D', 'B', 'C', 'A']);
  expect(symbols(sortAssets(rows, 'change', 'desc'))).toEqual(['C', 'B', 'D', 'A']);
  expect(symbols(sortAssets(rows, 'change', 'asc'))).toEqual(['B', 'D', 'C', 'A']);
});
