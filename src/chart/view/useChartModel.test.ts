/*
 * Passes the decimals from chartDecimals on to fmtPrice and compares the written text, from tiny
 * prices to five-digit ones.
 */
import { expect, test } from 'vitest';
import { fmtPrice } from '@/lib/priceFormat';
import { chartDecimals } from './useChartModel';

test.each([
  ['@107', 0.000_004_56, '0.00000456'],
  ['kPEPE', 0.017_994, '0.017994'],
  ['BTC', 97_003, '97,003'],
])('a price of %s is written to the last digit that the venue takes', (coin, price, text) => {
  expect(fmtPrice(price, chartDecimals(coin, price))).toBe(text);
});
