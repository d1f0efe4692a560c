import { expect, test } from 'vitest';
import { spotTerms } from './spotTerms';

const TICK = "The price is not on this pair's tick — nothing was signed.";
const LOT = "The size is not on this pair's lot — nothing was signed.";
const MINIMUM = 'Minimum order value is 10 USDC — nothing was signed.';

/** On a pair with sizes of two decimals. */
const terms = (price: string, size: string) => spotTerms({ price, size }, 2);

test('terms are signed as the venue writes them', () => {
  expect(terms('1.50', '010.0')).toEqual({ price: '1.5', size: '10' });
});

test.each([
  ['123.456', '1', TICK],
  ['0.1234567', '100', TICK],
  ['0', '100', TICK],
  ['1e3', '1', TICK],
  ['20', '1.005', LOT],
  ['20', '0', LOT],
  ['3.333', '3', MINIMUM],
])('a price of %s and a size of %s are refused, not rounded', (price, size, message) => {
  expect(() => terms(price, size)).toThrow(message);
});

test('the least value is enough', () => {
  expect(terms('1', '10')).toEqual({ price: '1', size: '10' });
});
