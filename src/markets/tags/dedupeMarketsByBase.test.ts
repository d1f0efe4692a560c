import { expect, test } from 'vitest';
import { dedupeMarketsByBase } from './dedupeMarketsByBase';

const listing = (symbol: string, volume24h: string) => ({
  symbol,
  volume24h,
  dex: symbol.includes(':') ? symbol.split(':')[0]! : '',
});

test.each([
  ['the one that trades more', ['xyz:GOLD 500', 'abc:GOLD 900'], ['abc:GOLD']],
  ['xyz of two that trade alike', ['abc:GOLD 500', 'xyz:GOLD 500'], ['xyz:GOLD']],
  ['the earlier of two others', ['abc:GOLD 500', 'def:GOLD 500'], ['abc:GOLD']],
  ['one with a volume', ['xyz:GOLD ', 'abc:GOLD 1'], ['abc:GOLD']],
  ['main and builder dex', ['GOLD 1', 'xyz:GOLD 9', 'BTC 3'], ['GOLD', 'xyz:GOLD', 'BTC']],
])('of several listings stays %s', (_, listings, kept) => {
  const markets = listings.map((text) => listing(...(text.split(' ') as [string, string])));
  expect(dedupeMarketsByBase(markets).map(({ symbol }) => symbol)).toEqual(kept);
});
