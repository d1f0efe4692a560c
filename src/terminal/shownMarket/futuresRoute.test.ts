import { expect, test } from 'vitest';
import { readFuturesRoute } from './futuresRoute';

test.each([
  [
    { symbol: ['xyz:TSLA', 'BTC'], px: '300', amt: '' },
    { symbol: 'xyz:TSLA', price: '300' },
  ],
  [
    { cls: 'spot', index: '007' },
    { cls: 'spot', spotIndex: 7 },
  ],
  [{ cls: 'spot', index: '-1' }, { cls: 'spot' }],
  [{ cls: 'futures', index: '7' }, { cls: 'futures' }],
  [{ picker: '1' }, { picker: true }],
  [{ cls: 'options', picker: 'yes' }, {}],
  [{ cls: 'options', seg: 'usdm' }, {}],
])('the parameters %o ask for %o', (params, route) => {
  expect(readFuturesRoute(params)).toEqual(route);
});
