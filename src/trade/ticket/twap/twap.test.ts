import { expect, test } from 'vitest';
import { readTwapSize, twapCoinAtLeast, twapSizeString } from './twapSize';
import {
  formatTwapDuration,
  formatTwapPreset,
  joinTwapMinutes,
  splitTwapMinutes,
} from './twapTime';

test.each([
  [0, '0 min'],
  [90, '1 h 30 min'],
  [1440, '1 d'],
  [1441, '1 d 1 min'],
  [1500, '1 d 1 h'],
  [-5, '0 min'],
  [NaN, '0 min'],
])('%d minutes last %s', (minutes, text) => {
  expect(formatTwapDuration(minutes)).toBe(text);
});

test('minutes survive the wheels', () => {
  for (const minutes of [1501, 10_080]) {
    expect(joinTwapMinutes(splitTwapMinutes(minutes))).toBe(minutes);
  }
});

test('a preset is as short as can be', () => {
  expect([30, 60, 720, 1440, 90, 0].map(formatTwapPreset)).toEqual([
    '30m',
    '1h',
    '12h',
    '1d',
    '90m',
    '0m',
  ]);
});

test.each([
  [3000, 4, '0.0334'],
  [0.3, 0, '334'],
  [3, 2, '33.34'],
  [65_000, 5, '0.00154'],
  [65_000, undefined, '0.0016'],
  [0, 2, null],
])('100 USDC at %d, in steps of %s decimals, take %s coins', (price, szDecimals, size) => {
  expect(twapCoinAtLeast(100, price, szDecimals)).toBe(size);
});

test('a value just below the minimum is told what would do', () => {
  const read = (notionalUsdc: number) => readTwapSize({ notionalUsdc, price: 3000, szDecimals: 4 });
  expect(read(99.99)).toEqual({ state: 'belowMin', notionalUsdc: 99.99, minCoin: '0.0334' });
  expect(read(100).state).toBe('valid');
  expect(read(0).state).toBe('empty');
});

test.each([
  [{ szDecimals: 2.5, sizeCoin: 0 }, 'size precision'],
  [{ szDecimals: 2, sizeCoin: 0 }, 'Enter an amount.'],
  [{ szDecimals: 2, price: 0 }, 'No price yet'],
])('a size cannot be made of %o', (fields, message) => {
  expect(() => twapSizeString({ notionalUsdc: 500, price: 100, ...fields })).toThrow(message);
});
