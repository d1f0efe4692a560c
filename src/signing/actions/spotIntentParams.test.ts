/*
 * Checks which stored values count as a complete spot order, and that whatever is not marked as
 * spot is taken for a perpetual one.
 */
import { expect, test } from 'vitest';
import { intentAssetClass, isSpotIntentParams } from './spotIntentParams';

const spotOrder = {
  assetClass: 'spot',
  pairIndex: 5,
  baseToken: 3,
  quoteToken: 0,
  side: 'buy',
  size: '1.5',
  price: '20',
  tif: 'Gtc',
  clientOrderId: '0x1',
};

test('a stored spot order is signed again only when it is whole', () => {
  const builder = { address: '0x1', feeTenthsBps: 10 };
  expect(isSpotIntentParams(spotOrder)).toBe(true);
  expect(isSpotIntentParams({ ...spotOrder, builder, note: 'more is fine' })).toBe(true);
  // Each entry spoils one field of a valid order, so one failing check must be enough. A null
  // builder is refused because only undefined counts as absent.
  for (const damage of [
    { size: 1.5 },
    { price: '1e3' },
    { tif: 'GTC' },
    { clientOrderId: '' },
    { pairIndex: -1 },
    { side: 'long' },
    { builder: null },
    { builder: { address: '0x1' } },
  ]) {
    expect(isSpotIntentParams({ ...spotOrder, ...damage })).toBe(false);
  }
});

test('orders without a class are perpetual ones', () => {
  expect(intentAssetClass(spotOrder)).toBe('spot');
  expect(intentAssetClass({ symbol: 'BTC' })).toBe('perp');
  expect(intentAssetClass(undefined)).toBe('perp');
});
