import { expect, test } from 'vitest';
import { readPriceField } from './boxReadings';

test.each([
  ['0.123456', 2, { state: 'offTick', value: 0.123456, tick: '0.0001' }],
  ['0.1234', 2, { state: 'valid', value: 0.1234, text: '0.1234' }],
  ['0.123456', undefined, { state: 'valid', value: 0.123456, text: '0.123456' }],
  [',5', 2, { state: 'valid', value: 0.5, text: '0.5' }],
  ['0', 2, { state: 'invalid' }],
  ['-1', 2, { state: 'invalid' }],
  ['1e5', 2, { state: 'invalid' }],
  ['  ', 2, { state: 'empty' }],
])('a price box with "%s" at %s size decimals', (typed, szDecimals, read) => {
  expect(readPriceField(typed, szDecimals)).toEqual(read);
});
