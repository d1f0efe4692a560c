import { expect, test } from 'vitest';
import { NETWORKS, type NetworkId } from '@/funds/networks/networks';
import { fmtAvailable, maxAmountText, readWithdrawAmount } from './withdrawAmount';

const INVALID = 'withdraw.invalidAmount';
const BELOW = 'withdraw.belowMinimum';
const BEYOND = 'withdraw.amountExceedsBalance';

test.each<[string, NetworkId, number | null, string, string | null, string]>([
  ['12,5', 'arbitrum', 100, '12.5', null, '11.50'],
  ['10.', 'arbitrum', 10, '10', null, '9.00'],
  ['050', 'arbitrum', 100, '50', null, '49.00'],
  ['9.99', 'arbitrum', 100, '9.99', BELOW, '8.99'],
  ['1', 'arbitrum', 100, '1', BELOW, '0.00'],
  ['1', 'hyperliquid', 100, '1', null, '1.00'],
  ['.5', 'hyperliquid', 100, '0.5', BELOW, '0.50'],
  ['2500.123456', 'hyperliquid', null, '2500.123456', null, '2,500.123456'],
  ['100.01', 'arbitrum', 100, '100.01', BEYOND, '99.01'],
  // As floats, the two sides differ by a hair.
  ['64.35', 'arbitrum', 64.1 + 0.25, '64.35', null, '63.35'],
  ['1.1234567', 'hyperliquid', 100, '', INVALID, '0.00'],
  ['-5', 'hyperliquid', 100, '', INVALID, '0.00'],
  ['1e3', 'hyperliquid', null, '', INVALID, '0.00'],
  [' ', 'arbitrum', 100, '', null, '0.00'],
])('%s on %s, of %s', (typed, network, available, amountUsdc, problem, received) => {
  expect(readWithdrawAmount(typed, NETWORKS[network], available)).toEqual({
    amountUsdc,
    problem,
    received,
  });
});

test.each([
  [64.35, '64.35', '64.35'],
  [23.4567, '23.45', '23.4567'],
  [2500.5, '2500.5', '2,500.50'],
  [0.004, '', '0.004'],
  [0, '', '0.00'],
])('of %s the most is "%s", shown as %s', (available, most, shown) => {
  expect(maxAmountText(available)).toBe(most);
  expect(fmtAvailable(available)).toBe(shown);
});

test('of a send the fee stays too', () => {
  expect(maxAmountText(1000, 1)).toBe('999');
  expect(maxAmountText(0.5, 1)).toBe('');
});
