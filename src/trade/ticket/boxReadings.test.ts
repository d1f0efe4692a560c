import { expect, test } from 'vitest';
import { readPriceField } from './boxReadings';
import { quickLiveSeedText, quickSeedText } from './priceSeed';
import { readSlippage } from './slippage';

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

test.each([
  ['10', { frac: 0.05, clamped: 'max', blocked: false }],
  ['0.05', { frac: 0.001, clamped: 'min', blocked: false }],
  ['0,5', { frac: 0.005, clamped: null, blocked: false }],
  ['', { clamped: null, blocked: true }],
  ['.', { clamped: null, blocked: true }],
])('a tolerance of "%s" percent', (text, read) => {
  expect(readSlippage({ on: true, type: 'Market', text })).toMatchObject(read);
});

test('only a market order has a tolerance', () => {
  const read = readSlippage({ on: true, type: 'Limit', text: '.' });
  expect(read).toMatchObject({ active: false, blocked: false });
});

test('a picked price stays as it is, and a live one comes to the nearest that can be ordered', () => {
  expect(quickSeedText(0.1, 2)).toBe('0.1000');
  expect(quickSeedText(0.123456, 2)).toBe('0.123456');
  expect(quickLiveSeedText(0.123456, 2)).toBe('0.1235');
  expect([quickSeedText(0), quickLiveSeedText(NaN)]).toEqual(['', '']);
});
