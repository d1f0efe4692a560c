import type { ServerMarketRow } from '@contract/backend';
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { dexesOf, marketToUniverseRow } from './universe';

const market = (symbol: string, change: Partial<ServerMarketRow> = {}): ServerMarketRow => ({
  symbol,
  name: symbol,
  szDecimals: 3,
  price: '100',
  change24hPct: '1',
  fundingRate: '0.0001',
  volume24h: '',
  openInterest: '',
  ...change,
});

test('facts that are not known are absent', () => {
  expect(marketToUniverseRow(market('BTC', { dex: '', fundingRate: '' }))).toEqual({
    symbol: 'BTC',
    name: 'BTC',
    szDecimals: 3,
  });
});

test('each dex is named once', () => {
  const markets = ['', 'xyz', 'abc', 'xyz', undefined].map((dex) => ({ dex }));
  expect(dexesOf(markets)).toEqual(['xyz', 'abc']);
});

test('new prices leave rows and list as they are', () => {
  const client = new QueryClient();
  const answer = (...markets: ServerMarketRow[]) => client.setQueryData(['markets'], markets);
  answer(market('BTC'), market('ETH'));
  const observer = new QueryObserver(client, {
    queryKey: ['markets'],
    select: (rows: ServerMarketRow[]) => rows.map(marketToUniverseRow),
    staleTime: Infinity,
  });
  observer.subscribe(() => {});
  const before = observer.getCurrentResult().data!;
  answer(market('BTC', { price: '101' }), market('ETH'));
  expect(observer.getCurrentResult().data).toBe(before);
  answer(market('BTC'), market('ETH', { maxLeverage: 20 }));
  const after = observer.getCurrentResult().data!;
  expect(after[0]).toBe(before[0]);
  expect(after[1]).not.toBe(before[1]);
});
