import { describe, expect, test } from 'vitest';
import {
  dexOf,
  hlCoin,
  isSpotWireCoin,
  isVenueSpotCoin,
  looseNumber,
  venueDecimal,
} from './venueCoin';

test.each([
  [' btc-perp ', 'btc'],
  ['ETH/USDC', 'ETH/USDC'],
  ['@107', '@107'],
  ['xyz:TSLA-PERP', 'xyz:TSLA'],
  ['xyz:TSLA/USDC', 'xyz:TSLA'],
  ['kPEPE', 'kPEPE'],
  ['', ''],
  [undefined, ''],
])('the venue calls the market %j %j', (symbol, coin) => {
  expect(hlCoin(symbol)).toBe(coin);
});

test.each([
  ['@107', true, true],
  ['PURR/USDC', true, true],
  ['xyz:A/B', false, true],
  ['@12a', false, false],
  ['BTC', false, false],
])('%s: spot on the wire %s, spot coin %s', (name, wire, spot) => {
  expect([isSpotWireCoin(name), isVenueSpotCoin(name)]).toEqual([wire, spot]);
});

test.each([
  ['xyz:TSLA', 'xyz'],
  ['BTC', null],
  [':BTC', null],
])('%s trades on the dex %s', (symbol, dex) => {
  expect(dexOf(symbol)).toBe(dex);
});

describe('figures of the venue', () => {
  test.each([
    ['-0.5', -0.5],
    ['.5', 0.5],
    ['5.', 5],
    [5, null],
    ['', null],
    ['.', null],
    ['1e5', null],
    [' 5', null],
    ['9'.repeat(400), null],
  ])('the decimal text %j is %s', (text, number) => {
    expect(venueDecimal(text)).toBe(number);
  });

  test.each([
    [5, 5],
    [' 5 ', 5],
    [null, 0],
    ['five', NaN],
    [undefined, NaN],
    [[], NaN],
  ])('the loose figure %j is %s', (value, number) => {
    expect(looseNumber(value)).toBe(number);
  });
});
