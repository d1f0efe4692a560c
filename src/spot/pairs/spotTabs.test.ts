import { expect, test } from 'vitest';
import type { SpotMarket } from './spotMarkets';
import { createSpotRowViews } from './spotRowViews';
import { SPOT_TAB_NEW, spotTabRows } from './spotTabs';

const MARKETS = Array.from(
  { length: 40 },
  (_, index) =>
    ({
      index,
      wireCoin: `@${index}`,
      displayName: `C${index}`,
      l1Name: `C${index}`,
      fullName: null,
      dayNtlVlm: index,
      change24hPct: -index,
      midPx: null,
      markPx: 1,
      listedAt: 0,
    }) as SpotMarket,
);
const facts = { markets: MARKETS, favorites: new Set(['spot:3', 'spot:5']), mids: new Map() };
const rows = createSpotRowViews()(facts);
const first = (tab: number, ...rest: [string, Parameters<typeof spotTabRows>[3]]) =>
  spotTabRows(rows, tab, ...rest)
    .slice(0, 2)
    .map(({ index }) => index);

test.each([
  ['favorites', 0, [5, 3]],
  ['hot', 1, [39, 38]],
  ['gainers', 2, [0, 1]],
  ['losers', 3, [39, 38]],
  ['new', 4, [39, 38]],
])('the tab "%s" has an order of its own, and the user another', (_, tab, order) => {
  expect(first(tab, '', null)).toEqual(order);
  expect(first(tab, '', { key: 'volume', dir: 'asc' })[0]).toBe([3, 0, 0, 0, 10][tab]);
});

test('a search among the newest finds only these', () => {
  expect(first(SPOT_TAB_NEW, 'c5', null)).toEqual([]);
  expect(first(1, 'c5', { key: 'volume', dir: 'asc' })).toEqual([5]);
});

test('a price that moves makes one new row, and none that stays a new list', () => {
  const rowsOf = createSpotRowViews();
  const before = rowsOf(facts);
  expect(rowsOf({ ...facts, markets: MARKETS.map((market) => ({ ...market })) })).toBe(before);
  const after = rowsOf({ ...facts, mids: new Map([['@7', 2]]) });
  expect(after.filter((row, index) => row !== before[index]).map(({ price }) => price)).toEqual([
    2,
  ]);
});
