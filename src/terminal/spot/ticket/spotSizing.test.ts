import { expect, test } from 'vitest';
import { formatHlSpotPrice } from '@/signing/actions/spotPrice';
import { spotMaxBuy, spotMaxSell, spotSellSize, spotShare } from './spotSizing';

const buy = (szDecimals: number, price: string | number, quoteAvailable: string) =>
  spotMaxBuy({ szDecimals, quoteAvailable, pricing: { price } });

test.each([
  [2, '1.2345', '25', { price: '1.2345', size: '20.25', quote: '24.998625' }],
  [8, '64123', '10.5', { price: '64123', size: '0.00016374', quote: '10.49950002' }],
  [
    2,
    '1.2345',
    '9.99',
    { refused: 'belowMinimum', minimumExact: '10.011795', minimumSize: '8.11' },
  ],
  [2, '1.2345', '0.01', { refused: 'belowLot', minimumExact: '10.011795', minimumSize: '8.11' }],
  // Exactly the least worth, and no whole lots come to it.
  [
    0,
    '0.00001235',
    '10',
    { refused: 'belowMinimum', minimumExact: '10.00000495', minimumSize: '809717' },
  ],
  [9, '1', '25', { refused: 'badInput' }],
  [2.5, '1', '25', { refused: 'badInput' }],
  [2, '0', '25', { refused: 'badInput' }],
  [2, '1', '-25', { refused: 'badInput' }],
])('with %s size decimals, at %s, a budget of %s buys %j', (decimals, price, budget, order) => {
  expect(buy(decimals, price, budget)).toEqual(order);
});

test('a purchase at market is counted at the highest price that it may cost', () => {
  const market = (referencePx: number, slippageFrac: number) =>
    spotMaxBuy({
      szDecimals: 2,
      quoteAvailable: '100',
      pricing: { referencePx, slippageFrac },
    });
  expect(market(1.2345, 0.05)).toMatchObject({ price: '1.2962', size: '77.14' });
  for (const [price, slippage] of [
    [0, 0.05],
    [NaN, 0.05],
    [-1, 0.05],
    [1, -0.01],
  ] as const) {
    expect(market(price, slippage)).toEqual({ refused: 'badInput' });
  }
});

test('a sale never sells more than there is', () => {
  const sale = { szDecimals: 2, requested: '5', baseAvailable: '3.999', price: '4' };
  expect(spotSellSize(sale)).toEqual({ price: '4', size: '3.99', quote: '15.96', clamped: true });
  expect(spotSellSize({ ...sale, requested: '3' })).toMatchObject({ size: '3', clamped: false });
  expect(spotSellSize({ ...sale, minQuoteNotional: 16 })).toMatchObject({
    refused: 'belowMinimum',
    minimumSize: '4',
  });
  expect(spotMaxSell('3.999', 2)).toBe('3.99');
  expect(spotMaxSell('x', 2)).toBe('0');
  expect(spotShare('100.123456789', 50, 8)).toBe('50.06172839');
  expect(spotShare('1', 50.5, 8)).toBeNull();
});

test('a very cheap coin keeps every digit of its price, also as a number', () => {
  expect(buy(0, 1.2e-7, '100')).toMatchObject({ price: '0.00000012', size: '833333333' });
  expect(formatHlSpotPrice(Number('0.00000012'), 0)).toBe('0.00000012');
});
