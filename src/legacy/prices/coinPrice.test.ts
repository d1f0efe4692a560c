import { expect, test } from 'vitest';
import { fmtCoinLiq, fmtCoinPrice } from './coinPrice';

test.each([
  [0.000047, 0, '$0.000047', '$0.000047'],
  ['0.0098', 0, '$0.009800', '$0.009800'],
  [0.5, 2, '$0.5000', '$0.5000'],
  [0.98765, undefined, '$0.98765', '$0.98765'],
  [1.23456, 0, '$1.23', '$1.23'],
  [61234.5, 5, '$61,234.50', '$61,235'],
  [0, 0, '$0.00', '—'],
  [undefined, 0, '—', '—'],
])('%s, at a size of %s decimals, reads %s and as liquidation price %s', (...row) => {
  const [price, szDecimals, text, liquidation] = row;
  expect(fmtCoinPrice(price, szDecimals)).toBe(text);
  expect(fmtCoinLiq(price, szDecimals)).toBe(liquidation);
});
