/*
 * Checks how a withdrawal's page finds and shows its row. The tables feed rows and hand-offs to
 * findWithdrawalRecord, then take the row, the amounts and the route parameters each through their
 * own pure function. No case shares changing state, so their order is free.
 */
import type { Withdrawal } from '@contract/backend';
import { expect, test } from 'vitest';
import { fmtWithdrawAmount } from './fmtWithdrawAmount';
import {
  findWithdrawalRecord,
  HANDOFF_MATCH_WINDOW_MS,
  withdrawalAmounts,
  withdrawalDetailView,
  type WithdrawHandoff,
} from './withdrawalDetail';
import { withdrawalOfRoute } from './withdrawalRoute';

const AT = Date.parse('2026-05-04T12:00:00Z');
/**
 * Capitals and a trailing zero differ from the row's '0xab' and '10' on purpose: each match below
 * also proves that addresses compare without case and amounts as numbers.
 */
const handoff: WithdrawHandoff = { dest: '0xAB', amount: '10.0', network: 'arbitrum', at: AT };

/**
 * Names no network, which counts as arbitrum.
 */
const row = (withdrawalId: string, at: number, changes: Partial<Withdrawal> = {}): Withdrawal => ({
  withdrawalId,
  destAddress: '0xab',
  amountUsdc: '10',
  feeUsdc: '1',
  state: 'submitted',
  createdAt: new Date(at).toISOString(),
  ...changes,
});

// The window bounds only the past: 600,000 ms before the hand-off still fits, one more does not,
// and an hour after it does. Of 'b' and 'c', equally new, the first in the list wins.
test.each<[string, Withdrawal[], string | undefined]>([
  ['just within the window', [row('a', AT - HANDOFF_MATCH_WINDOW_MS)], 'a'],
  ['just before it', [row('a', AT - HANDOFF_MATCH_WINDOW_MS - 1)], undefined],
  ['an hour later', [row('a', AT + 3_600_000)], 'a'],
  ['the newest of several', [row('a', AT - 2), row('b', AT), row('c', AT)], 'b'],
  ['another amount', [row('a', AT, { amountUsdc: '10.01' })], undefined],
  ['another network', [row('a', AT, { network: 'hyperliquid' })], undefined],
])('a withdrawal that has just left is found again: %s', (_, rows, id) => {
  expect(findWithdrawalRecord(rows, { handoff })?.withdrawalId).toBe(id);
});

test('one that has just left is none that was listed before, though that is equal', () => {
  const others = new Set(['a']);
  expect(findWithdrawalRecord([row('a', AT)], { handoff }, others)).toBeNull();
  // Here 'a' is newer but excluded, so 'b' wins though it is 1 ms older.
  const rows = [row('a', AT), row('b', AT - 1)];
  expect(findWithdrawalRecord(rows, { handoff }, others)?.withdrawalId).toBe('b');
});

// With an id the hand-off is not consulted, even when the id is not listed.
test('an id names one withdrawal, whatever else would fit', () => {
  expect(findWithdrawalRecord([row('a', AT)], { id: 'b', handoff })).toBeNull();
});

// A final state beats the venue's confirmation, and an unknown state falls back to submitted. The
// network picks which of the two hashes is shown.
test.each<[Partial<Withdrawal>, object]>([
  [{}, { stage: 'submitted', hash: null }],
  [{ withdrawalId: 'known' }, { stage: 'confirmed' }],
  [{ withdrawalId: 'known', state: 'stuck' }, { stage: 'stuck' }],
  [
    { state: 'arrived', arrivalTxHash: '0x1', venueHash: '0x2' },
    { stage: 'arrived', hash: '0x1' },
  ],
  [{ network: 'hyperliquid', arrivalTxHash: '0x1', venueHash: '0x2' }, { hash: '0x2' }],
  [{ state: 'new word' }, { stage: 'submitted' }],
])('a row with %j is shown as %j', (changes, shown) => {
  const view = withdrawalDetailView(row('a', AT, changes), null, new Set(['known']));
  expect(view).toMatchObject(shown);
});

// A fee of 1 on 0.5 leaves 0, never a negative sum; a null fee counts as zero; 0.1 + 0.2 must give
// '0.3' exactly, which floating point would miss. An amount that is no number passes through
// untouched.
test.each([
  ['arbitrum', '100', '1', '99', '100'],
  ['hyperliquid', '100', '1', '100', '101'],
  ['arbitrum', '0.5', '1', '0', '0.5'],
  ['arbitrum', '64.35', null, '64.35', '64.35'],
  ['hyperliquid', '0.1', '0.2', '0.1', '0.3'],
  ['arbitrum', 'much', '1', 'much', 'much'],
] as const)('on %s, %s with a fee of %s', (network, amountUsdc, feeUsdc, received, debited) => {
  expect(withdrawalAmounts({ network, amountUsdc, feeUsdc })).toEqual({ received, debited });
});

test.each([
  ['1234.5', '1,234.5'],
  [0.1234567, '0.123457'],
  ['2.000', '2'],
  ['much', 'much'],
])('%s reads %s', (amount, text) => {
  expect(fmtWithdrawAmount(amount)).toBe(text);
});

// An id, an unreadable time or a missing amount voids the hand-off. A missing time does not: it
// becomes 0.
test.each([
  [{ id: 'x', dest: '0xab', amount: '1', at: '5' }, null],
  [{ dest: '0xab', amount: '1', at: 'soon' }, null],
  [{ dest: '0xab', at: '5' }, null],
  [
    { dest: ['0xab', '0xcd'], amount: '1' },
    { dest: '0xab', network: 'arbitrum', at: 0 },
  ],
  [
    { dest: '0xab', amount: '1', network: 'hyperliquid', at: '5', fee: '1' },
    { network: 'hyperliquid', at: 5, fee: '1' },
  ],
])('the address with %j hands over %j', (params, shown) => {
  const { handoff: read } = withdrawalOfRoute(params);
  if (shown) expect(read).toMatchObject(shown);
  else expect(read).toBeNull();
});
