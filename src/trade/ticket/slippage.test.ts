import { expect, test } from 'vitest';
import { readSlippage } from './slippage';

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
