import { expect, test } from 'vitest';
import { buildSpotMarkets } from './buildSpotMarkets';
import { searchSpotMarkets } from './searchSpotMarkets';
import { newListingsOrder, sortSpotMarkets } from './sortSpotMarkets';
import { firstPair, type SpotMarket } from './spotMarkets';

const TOKENS = ['USDC', 'PURR', 'UBTC', 'UETH', 'ETH', 'USDH'].map((name, index) => ({
  index,
  name,
  szDecimals: 2,
  fullName: name === 'PURR' ? 'Cat' : null,
}));

const pair = (index: number, baseToken: number, name = `@${index}`, quoteToken = 0) => ({
  index,
  name,
  baseToken,
  quoteToken,
  szDecimals: 2,
});
const ctx = (coin: string, dayNtlVlm: number, prevDayPx = 1) => ({
  coin,
  markPx: 1.1,
  midPx: null,
  prevDayPx,
  dayNtlVlm,
});

test('only pairs in USDC that go by their own index are listed, the most traded first', () => {
  const markets = buildSpotMarkets(
    {
      tokens: TOKENS,
      pairs: [
        pair(0, 1, 'PURR/USDC'),
        pair(2, 2),
        pair(3, 3),
        pair(4, 4),
        pair(13, 1, '@12'),
        pair(14, 1, '@14', 5),
        pair(15, 1),
        pair(16, 99),
      ],
      ctxs: [
        ctx('PURR/USDC', 5),
        ctx('@2', 9, 0),
        ctx('@2', 1),
        ...['@3', '@4', '@12', '@14', '@16'].map((coin) => ctx(coin, 1)),
      ],
    },
    (index) => index,
  );
  expect(markets.map(({ index, displayName }) => [index, displayName])).toEqual([
    [2, 'BTC'],
    [0, 'PURR'],
    [3, 'UETH'], // ETH itself is listed too
    [4, 'ETH'],
  ]);
  expect(markets[0]).toMatchObject({ change24hPct: null, dayNtlVlm: 9, listedAt: 2 });
  expect(markets[1]!.change24hPct).toBeCloseTo(10);
});

test('a coin is known by its logo and found first, whatever else takes its name', () => {
  const names = ['USDC', 'UBTC', 'HYPE', 'BTC', 'UBTC', 'XRP'];
  const markets = buildSpotMarkets(
    {
      tokens: names
        .map((name, index) => ({ index, name, szDecimals: 2, fullName: null }))
        .reverse(),
      pairs: [1, 2, 3, 4, 5].map((index) => pair(index, index)),
      ctxs: [1, 2, 3, 4, 5].map((index) => ctx(`@${index}`, index)),
    },
    () => 0,
  );
  expect(markets.map(({ index, logo }) => [index, logo])).toEqual([
    [5, { name: 'XRP', isNamesake: false }],
    [4, { name: 'UBTC', isNamesake: true }],
    [3, { name: 'BTC', isNamesake: false }],
    [2, 'HYPE'],
    [1, 'BTC'],
  ]);
  expect(firstPair(markets)!.index).toBe(2);
  for (const typed of ['btc', 'bt', 'btc/usdc', 'ubtc']) {
    expect(searchSpotMarkets(markets, typed)[0]!.index).toBe(1);
  }
});

const market = (index: number, facts: Partial<SpotMarket>) =>
  ({ index, midPx: null, markPx: 1, dayNtlVlm: 0, listedAt: 0, ...facts }) as SpotMarket;
const indexes = (markets: readonly { index: number }[]) => markets.map(({ index }) => index);

test('pairs without a change are the least, and equals stand by their index either way', () => {
  const markets = [
    market(7, { change24hPct: null }),
    market(3, { change24hPct: null }),
    market(5, { change24hPct: -2 }),
    market(2, { change24hPct: 4 }),
    market(1, { change24hPct: 4 }),
  ];
  expect(indexes(sortSpotMarkets(markets, 'change', 'desc'))).toEqual([1, 2, 5, 3, 7]);
  expect(indexes(sortSpotMarkets(markets, 'change', 'asc'))).toEqual([3, 7, 5, 1, 2]);
});

test('a pair that was listed while the app runs is the newest', () => {
  const markets = [0, 5, 9, 7].map((index) => market(index, { listedAt: index === 5 ? 99 : 0 }));
  expect(indexes(newListingsOrder(markets, 3))).toEqual([5, 9, 7]);
});

test('a search puts the better match first, and the more traded of equal ones', () => {
  const named = (index: number, displayName: string, l1Name: string, fullName = '', volume = 1) =>
    market(index, {
      displayName,
      l1Name,
      fullName,
      quoteSymbol: index === 7 ? 'USDH' : 'USDC',
      wireCoin: `@${index}`,
      dayNtlVlm: volume,
    });
  const markets = [
    named(1, 'X', 'X', 'Wrapped btc'),
    named(2, 'WBTC', 'WBTC'),
    named(3, 'Z', 'BTCX'),
    named(4, 'BTC2', 'Q'),
    named(5, 'BTC3', 'Q', '', 5),
    named(6, 'BTC', 'UBTC'),
    named(7, 'PURR', 'PURR'),
  ];
  expect(indexes(searchSpotMarkets(markets, ' bTc '))).toEqual([6, 5, 4, 3, 2, 1]);
  expect(indexes(searchSpotMarkets(markets, '@7'))).toEqual([7]);
  expect(indexes(searchSpotMarkets(markets, 'btc/usdc'))).toEqual([6]);
  expect(indexes(searchSpotMarkets(markets, 'UBTCUSDC'))).toEqual([6]);
  expect(indexes(searchSpotMarkets(markets, 'purr-usdh'))).toEqual([7]);
  expect(searchSpotMarkets(markets, 'purr/usdc')).toEqual([]);
  expect(searchSpotMarkets(markets, '/')).toEqual([]);
  expect(searchSpotMarkets(markets, '  ')).toEqual([]);
});
