import { expect, test } from 'vitest';
import { DAY_MS } from '@/lib/durations';
import {
  isAskedAgain,
  isBeyond,
  isWithdrawable,
  receivedUsdc,
  termsOfRoute,
  type WithdrawalTerms,
} from './review';
import { handOffOf, withdrawnStack } from './withdrawnStack';

const FRIEND = `0x${'Fe'.repeat(20)}`;
const terms = (amountUsdc: string, network: WithdrawalTerms['network'] = 'arbitrum') => ({
  destination: FRIEND,
  amountUsdc,
  network,
});

test.each([
  [{ dest: ` ${FRIEND} `, amount: ' 40 ', network: 'hyperliquid' }, terms('40', 'hyperliquid')],
  [{ dest: [FRIEND, 'x'], amount: ['40', '5'], network: 'Hyperliquid' }, terms('40')],
  [{}, { destination: '', amountUsdc: '', network: 'arbitrum' }],
])('the link %j asks for %j', (params, asked) => {
  expect(termsOfRoute(params)).toEqual(asked);
});

test.each([
  ['10', 'arbitrum', true],
  ['9.99', 'arbitrum', false],
  ['1', 'hyperliquid', true],
  ['0.5', 'hyperliquid', false],
  ['10.1234567', 'arbitrum', false],
  ['1e3', 'arbitrum', false],
  ['', 'arbitrum', false],
] as const)('%s USDC to %s can be confirmed: %s', (amount, network, can) => {
  expect(isWithdrawable(terms(amount, network))).toBe(can);
  expect(isWithdrawable({ ...terms(amount, network), destination: 'vitalik.eth' })).toBe(false);
});

test.each([
  ['10', 'arbitrum', '9.00'],
  ['1234567.891234', 'arbitrum', '1,234,566.89'],
  ['1234567.895', 'hyperliquid', '1,234,567.90'],
] as const)('of %s USDC to %s arrive %s', (amount, network, received) => {
  expect(receivedUsdc(terms(amount, network))).toBe(received);
});

test.each([
  [4.22, '3.22', '1', false],
  [5.22 - 1, '3.22', '1', false],
  [4.22, '3.220001', '1', true],
  [10, '10', undefined, false],
  [-3, '10', undefined, true],
])('with %d USDC, %s and a fee of %s are too much: %s', (ceiling, amount, fee, isTooMuch) => {
  expect(isBeyond(ceiling, amount, fee)).toBe(isTooMuch);
});

test.each([
  [{ amountUsdc: '40.00', destination: FRIEND.toLowerCase() }, true],
  [{ amountUsdc: '40.000001' }, false],
  [{ network: 'hyperliquid' as const }, false],
  [{ destination: '0x1' }, false],
])('who asks for a withdrawal with %j means the last one: %s', (change, isSame) => {
  const last = { ...terms('40'), at: 0 };
  const asked = { ...terms('40'), ...change };
  expect(isAskedAgain(last, asked, DAY_MS - 1)).toBe(isSame);
  // Who pays the same every month must not be shown the payment of last month for it.
  expect(isAskedAgain(last, asked, DAY_MS)).toBe(false);
});

test.each([
  [['(tabs)', 'qwithdraw', 'qwithdraw-confirm'], ['(tabs)']],
  [['(tabs)', 'qwithdraw-confirm', 'qwithdraw-confirm'], ['(tabs)']],
  [['qwithdraw-confirm'], []],
])('after %j nobody comes back to the slide', (names, behind) => {
  const details = handOffOf(terms('40'), 5, '1');
  const { index, routes } = withdrawnStack(
    names.map((name) => ({ name })),
    details,
  );
  expect(routes.map(({ name }) => name)).toEqual([
    ...behind,
    'qwithdraw-history',
    'qwithdraw-detail',
  ]);
  expect(routes[index]).toEqual({ name: 'qwithdraw-detail', params: details });
});
