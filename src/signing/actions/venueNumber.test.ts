/*
 * Checks the texts in which perpetual prices, sizes and spot prices are sent, mostly by tables of
 * input, size decimals and result.
 */
import { expect, test } from 'vitest';
import { formatHlSpotPrice } from './spotPrice';
import { formatHlPrice, formatHlSize } from './venueNumber';

// Five figures and 6 - szDecimals places both apply: 0.000123456 is cut to six places.
test.each([
  [1234.5678, 2, '1234.6'],
  [0.000123456, 0, '0.000123'],
  [97123.4, 5, '97123'],
  [99999.96, 0, '100000'],
  [118235, 5, '118235'],
  [118235.4, 5, '118235'],
  [1.5, 2, '1.5'],
  [1e-7, 0, '0'],
  [0, 2, '0'],
  [NaN, 2, '0'],
])('a perpetual price of %f at %i size decimals is sent as %s', (price, szDecimals, text) => {
  expect(formatHlPrice(price, szDecimals)).toBe(text);
});

// For 1e21 toFixed itself answers with an exponent, which has to be spelled out again.
test.each([
  [0.30000000000000004, 4, '0.3'],
  [2, 3, '2'],
  [100, 0, '100'],
  [1e21, 0, '1000000000000000000000'],
  [0.00000123, 8, '0.00000123'],
])('a size of %f with %i decimals is sent as %s', (size, szDecimals, text) => {
  expect(formatHlSize(size, szDecimals)).toBe(text);
});

// 0.0012345678 has two zeros before its first figure, so 2 + 5 = 7 places give 0.0012346. At 5
// size decimals only 8 - 5 = 3 places are left, and 0.000012345 becomes 0.
test.each([
  ['1.23456789', 2, '1.2346'],
  ['0.0012345678', 0, '0.0012346'],
  ['0.00001234567', 0, '0.00001235'],
  ['0.000012345', 5, '0'],
  ['123456.7', 0, '123457'],
  ['99999.5', 0, '100000'],
  ['9.99996', 0, '10'],
  ['0.999996', 0, '1'],
  ['12.345678', 2, '12.346'],
  ['0.5', 2, '0.5'],
  [1e-7, 0, '0.0000001'],
  [1e-7, 2, '0'],
  [-1, 2, '0'],
  ['', 2, '0'],
  ['1a', 2, '0'],
])('a spot price of %s at %i size decimals is sent as %s', (price, szDecimals, text) => {
  expect(formatHlSpotPrice(price, szDecimals)).toBe(text);
});

test('a spot price has two decimals more than a perpetual one', () => {
  expect(formatHlPrice(0.12345678, 3, 'spot')).toBe('0.12346');
  expect(formatHlPrice(0.12345678, 3)).toBe('0.123');
});
