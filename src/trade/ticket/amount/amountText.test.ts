import { expect, test } from 'vitest';
import { acceptAmountText, pctText, plainAmount, sliderAmount } from './amountText';

test.each([
  ['12', '1%2', '12'],
  ['5%', '101%', '5%'],
  ['5%', ' 50% ', '50%'],
  ['5%', '%', ''],
  ['5%', '5', '5'],
  ['33%', '33%5', '5'],
  ['33%', '33%12500', '12500'],
  ['33%', '33%%', ''],
  ['', '1.5.', '1.5.'],
])('%s edited to "%s" becomes "%s"', (previous, next, accepted) => {
  expect(acceptAmountText(previous, next)).toBe(accepted);
});

test.each([
  [0.4, ''],
  [99.5, '100%'],
  [150, '100%'],
  [33.3, '33%'],
])('the slider at %d writes "%s"', (percent, text) => {
  expect(pctText(percent)).toBe(text);
});

test.each([
  [1000, 33, false, '330.0'],
  [1234.56, 100, false, '1234'],
  [2, 100, true, '2'],
  [0.123456789, 50, true, '0.061728'],
  [0, 50, false, ''],
  [100, 0, false, ''],
])('of %d, %d %% (reduce only: %s) is "%s"', (basis, percent, reduceOnly, text) => {
  expect(sliderAmount(basis, percent, reduceOnly)).toBe(text);
});

test.each([
  [2.5, '2.500'],
  [330, '330.0'],
  [12345.6, '12345'],
  [0.0123456, '0.01234'],
  [0.0000001234, '0.00000012'],
  [9999.99, '9999'],
  [0, '0'],
  [-3, '0'],
])('%d reads %s, and never more', (amount, text) => {
  expect(plainAmount(amount)).toBe(text);
});
