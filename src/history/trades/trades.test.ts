import { expect, test } from 'vitest';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { UserFill } from '@/venue/history/fills';
import { tabFromParam } from '../myTrades/tradesTab';
import { oidFromParam } from '../orderDetail/orderDetail';
import { coinNames, spotFeeUnit, spotMarketsByIndex } from './coinNames';
import { historyClassFromParam, mergeFillHistory } from './historyClass';

const ubtc = { index: 142, displayName: 'BTC', quoteSymbol: 'USDC', l1Name: 'UBTC' } as SpotMarket;
const markets = spotMarketsByIndex([ubtc, { ...ubtc, displayName: 'other' }]);

test.each([
  ['@142', 'BTC/USDC', 'BTC'],
  ['@7', '#7', '—'],
  ['PURR/USDC', '#0', '—'],
  ['A/B', 'A/B', 'A'],
  ['xyz:TSLA', 'TSLAUSDC', 'TSLA'],
])('%s is known as %s', (coin, pair, base) => {
  expect(coinNames(coin, markets)).toMatchObject({ pair, base });
});

test('a fee in the base reads as the base does', () => {
  expect([
    spotFeeUnit('UBTC', ubtc),
    spotFeeUnit('USDC', ubtc),
    spotFeeUnit('', undefined),
  ]).toEqual(['BTC', 'USDC', 'USDC']);
});

test('trades of both classes stand in the order of their times', () => {
  const fill = (coin: string, time: number) => ({ coin, time }) as UserFill;
  const fills = [fill('@1', 3), fill('ETH', 3), fill('@1', 2), fill('BTC', 1)];
  const coins = (shown: 'all' | 'spot' | 'futures') =>
    mergeFillHistory(fills, shown).map(({ coin }) => coin);
  expect(coins('all')).toEqual(['ETH', '@1', '@1', 'BTC']);
  expect(coins('spot')).toEqual(['@1', '@1']);
  expect(coins('futures')).toEqual(['ETH', 'BTC']);
});

test('nonsense in an address opens what is usual', () => {
  expect(['0', '3', '7', '-1', '1.5', '', undefined].map(tabFromParam)).toEqual([
    'openOrders',
    'trades',
    ...Array<string>(5).fill('orders'),
  ]);
  expect(['spot', 'SPOT', ['futures', 'spot']].map(historyClassFromParam)).toEqual([
    'spot',
    'all',
    'futures',
  ]);
  expect(['12', '', '1e3', undefined].map(oidFromParam)).toEqual([12, NaN, NaN, NaN]);
});
