import { expect, test } from 'vitest';
import type { BorrowLendUserState } from '@/venue/account/balances/borrowLend';
import {
  earnedUsdc,
  earnFlowsOf,
  estDailyEarnings,
  isRedeemAll,
  suppliedUsdc,
  totalEarnedUsdc,
  wholeCents,
} from './earnFigures';
import { fmtApy, fmtEarnUsdc, fmtSignedUsdc, fmtUsdc2 } from './earnFormats';

const lent = (supplyBasis: number, supplyValue: number, token = 0): BorrowLendUserState => ({
  tokens: [{ token, supplyBasis, supplyValue, borrowBasis: 0, borrowValue: 0 }],
  health: 'healthy',
});

test.each([
  ['USDC with interest', lent(100, 100.5), 100.5, 0.5],
  ['more than has become of it', lent(100, 99), 99, 0],
  ['another token', lent(100, 101, 5), 0, 0],
])('of %s, what is lent and what it earns', (_what, state, supplied, earned) => {
  expect([suppliedUsdc(state), earnedUsdc(state)]).toEqual([supplied, earned]);
});

test('a ledger tells what was lent, taken back and earned, the newest first', () => {
  const row = (time: number, delta: object) => ({
    time,
    hash: `0x${time}`,
    delta: { type: 'borrowLend', token: 'USDC', ...delta },
  });
  const rows = earnFlowsOf([
    row(1, { operation: 'supply', amount: '10' }),
    row(2, { operation: 'withdraw', amount: '10.5', interestAmount: '0.5' }),
    row(3, { operation: 'supply', amount: '10', token: 'HYPE' }),
    row(4, { operation: 'supply', amount: 'much' }),
    row(5, { operation: 'borrow', amount: '10' }),
  ]);
  expect(rows.map(({ time, interestAmount }) => [time, interestAmount])).toEqual([
    [2, 0.5],
    [1, 0],
  ]);
  const state = lent(100, 100.25);
  expect(totalEarnedUsdc(state, { rows, complete: true })).toBe(0.75);
  expect(totalEarnedUsdc(state, { rows, complete: false })).toBeNull();
  expect(totalEarnedUsdc(undefined, { rows, complete: true })).toBeNull();
});

test.each([
  [12.34, 12.349, true],
  [12.33, 12.349, false],
  [2.3, 2.3, true],
  [5, 0, false],
  [NaN, 5, false],
])('%d of %d USDC is everything: %s', (amount, redeemable, isAll) => {
  expect(isRedeemAll(amount, redeemable)).toBe(isAll);
});

test('figures are cut, never rounded up', () => {
  expect([2.3, 12.349, 0, 1_234_567.899].map(wholeCents)).toEqual([
    '2.3',
    '12.34',
    '0',
    '1234567.89',
  ]);
  expect(fmtEarnUsdc(estDailyEarnings(1000, 0.0365))).toBe('0.10');
  expect(estDailyEarnings(1000, -1)).toBe(0);
});

test.each([
  [fmtUsdc2(1234.567), '1,234.57'],
  [fmtUsdc2(null), '—'],
  [fmtEarnUsdc(0.000123456789), '0.00012346'],
  [fmtEarnUsdc(2), '2.00'],
  [fmtSignedUsdc('0.5'), '+0.50'],
  [fmtSignedUsdc(-3), '-3.00'],
  [fmtSignedUsdc(0), '0.00'],
  [fmtSignedUsdc(undefined), '—'],
  [fmtApy(0.05234), '5.23%'],
  [fmtApy(-1), '—'],
])('%s is read as %s', (text, expected) => expect(text).toBe(expected));
