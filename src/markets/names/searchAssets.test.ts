import { expect, test } from 'vitest';
import { searchAssets } from './searchAssets';

const row = (symbol: string, volume?: number, name = symbol) => ({ symbol, name, volume });

const ROWS = [
  row('WBTC', 90),
  row('BTCDOM', 80),
  row('BTC', 5),
  row('xyz:BTC', 7),
  row('xyz:AAPL', 3),
  row('abc:GOLD', 4),
  row('xyz:SP500', 2),
  row('xyz:EUR'),
  row('xyz:HIMS', 1),
  row('xyz:COPPER'),
  row('xyz:TSLA', 0.5),
  row('kPEPE', 6, 'Pepe-the Frog'),
  row('abc:PEPE', 9),
];

test.each([
  // Not the one of a builder that trades more.
  ['btc', ['BTC', 'xyz:BTC', 'BTCDOM', 'WBTC']],
  ['pepe', ['kPEPE', 'abc:PEPE']],
  ['  Eur ', ['xyz:EUR']],
  ['xyz', ['xyz:BTC', 'xyz:AAPL', 'xyz:SP500', 'xyz:HIMS', 'xyz:TSLA', 'xyz:EUR', 'xyz:COPPER']],
  ['苹果', ['xyz:AAPL']],
  ['蘋果', ['xyz:AAPL']],
  ['ouro', ['abc:GOLD']],
  ['黄金', ['abc:GOLD']],
  ['ALTIN', ['abc:GOLD']],
  ['dong', ['xyz:EUR', 'xyz:COPPER']],
  ['tesla', ['xyz:TSLA']],
  ['特斯拉', ['xyz:TSLA']],
  ['テスラ', ['xyz:TSLA']],
  ['삼성', []],
  ['sp 500', ['xyz:SP500']],
  ['s&p', ['xyz:SP500']],
  ['hims hers', ['xyz:HIMS']],
  ['pepe the', ['kPEPE']],
  ['-', ['kPEPE']],
  ['BTCUSDC', ['BTC', 'xyz:BTC']],
  ['btc/usdc', ['BTC', 'xyz:BTC']],
  ['TSLA - us', ['xyz:TSLA']],
  ['btc/', ['BTC', 'xyz:BTC']],
  ['btcusdt', []],
  ['usdc', []],
  ['/', []],
  ['&', []],
  ['  ', []],
])('"%s" finds %j', (query, found) => {
  expect(searchAssets(ROWS, query).map(({ symbol }) => symbol)).toEqual(found);
});

test('of many results the 80 best are shown', () => {
  const many = Array.from({ length: 100 }, (_, index) => row(`COIN${index}`, index));
  const found = searchAssets(many, 'coin');
  expect(found).toHaveLength(80);
  expect(found[0]).toBe(many[99]);
});
