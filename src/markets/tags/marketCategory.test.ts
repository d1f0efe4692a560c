import { expect, test } from 'vitest';
import {
  categoriesPresent,
  marketCategory,
  marketRegion,
  marketSession,
  marketTagsFor,
  regionsPresent,
} from './marketCategory';
import { parseMarketTags, type MarketTagTable } from './marketTags';

const TAGS: MarketTagTable = new Map([
  ['BTC', { category: 'stock', region: 'US' }],
  ['TSLA', { category: 'stock' }],
  ['SPY', { category: 'etf', region: 'US' }],
  ['SKHX', { category: 'stock', region: 'KR' }],
  ['SMSN', { category: 'stock', region: 'KR' }],
  ['KIOXIA', { category: 'stock', region: 'JP' }],
  ['GBP', { session: '24-7' }],
]);

test.each([
  ['BTC', 'crypto', undefined, '24-7'],
  ['xyz:TSLA', 'stock', undefined, 'us-equity'],
  ['xyz:SPY', 'etf', 'US', 'us-equity'],
  ['xyz:SKHX', 'stock', 'KR', '24-7'],
  ['xyz:EUR', 'fx', undefined, 'fx'],
  ['xyz:eur', 'other', undefined, '24-7'],
  ['xyz:GBP', 'fx', undefined, '24-7'],
  ['xyz:NOVA', 'other', undefined, '24-7'],
])('%s is %s of %s and trades %s', (symbol, category, region, session) => {
  expect(marketCategory(symbol, TAGS)).toBe(category);
  expect(marketRegion(symbol, TAGS)).toBe(region);
  expect(marketSession(symbol, TAGS)).toBe(session);
});

test('tags are found in any letter case, and are the same record each time', () => {
  expect(marketTagsFor('xyz:tsla', TAGS)).toBe(marketTagsFor('xyz:TSLA', TAGS));
  expect(marketTagsFor('xyz:TSLA', null)).toBe(marketTagsFor('xyz:EUR', null));
});

test('what is present comes in the order of display, regions by their number', () => {
  const symbols = ['xyz:KIOXIA', 'xyz:SPY', 'xyz:SKHX', 'ETH', 'xyz:SMSN'];
  expect(categoriesPresent(symbols, TAGS)).toEqual(['crypto', 'stock', 'etf']);
  expect(regionsPresent(symbols, TAGS)).toEqual(['KR', 'JP', 'US']);
});

test.each([
  [{ category: 'fx', region: 'us', session: 'night' }, { category: 'fx' }],
  [{ region: 'USA' }, { region: 'USA' }],
  [{ region: 'Us' }, null],
  [{ category: ['fx'], region: 'U', session: 7 }, null],
])('of the tags %j these are valid: %j', (record, tags) => {
  expect(parseMarketTags(record)).toEqual(tags);
});
