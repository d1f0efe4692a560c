import { expect, test } from 'vitest';
import { availableCents, transferAmountString, truncateUsdc, usdcEqual } from './usdcAmount';

test.each([
  [' 012.340 ', '12.34'],
  ['000', '0'],
  ['5.', '5'],
  ['1.99999999', '1.999999'],
  ['.5', '0'],
  ['-5', '0'],
  ['1e3', '0'],
  ['', '0'],
  [0.1 + 0.2, '0.3'],
  [1.99999999999, '2'],
  [1.2345678, '1.234567'],
  [500_000.1, '500000.1'],
  [1_234_117.9, '1234117.9'],
  [98_765_432.123456, '98765432.123456'],
  [1e21, '0'],
  [NaN, '0'],
  [-1, '0'],
])('%o is cut to %s', (amount, text) => {
  expect(truncateUsdc(amount)).toBe(text);
});

test.each([
  [0, '0.00'],
  [12.5, '12.50'],
  ['12.345', '12.345'],
  [0.1234567, '0.123456'],
])('%o is sent as %s', (amount, text) => {
  expect(transferAmountString(amount)).toBe(text);
});

test.each([
  ['1.5', '1.50', true],
  [10, '10.000000009', true],
  ['1.000000009', '1.00000001', false],
])('%o and %o are one amount: %s', (a, b, isOne) => {
  expect(usdcEqual(a, b)).toBe(isOne);
});

test.each([
  [12.346, 12.34],
  [64.1 + 0.25, 64.35],
  [0.29 * 100, 29],
  [-5, 0],
])('of %d USDC, %d are shown as available', (usdc, shown) => {
  expect(availableCents(usdc)).toBe(shown);
});
