import { expect, test } from 'vitest';
import { venueConfirmedWithdrawalIds } from './confirmedWithdrawals';
import type { AssetHistoryRow } from './perpLedgerRows';

const NOON = Date.parse('2027-01-05T12:00:00Z');
const MINUTE = 60_000;

const row = (amount: number, time: number): AssetHistoryRow => ({
  time,
  hash: '0x1',
  coin: '',
  kind: 'transfer',
  hlTx: false,
  label: 'Withdraw',
  amount,
});

const withdrawal = (withdrawalId: string, time: number, state = 'submitted') => ({
  withdrawalId,
  state,
  createdAt: new Date(time).toISOString(),
  amountUsdc: '100',
});

const first = withdrawal('first', NOON);
const second = withdrawal('second', NOON + 5 * MINUTE);

test.each([
  ['two rows for two', [row(-100.004, NOON + MINUTE), row(-100, NOON)], ['first', 'second']],
  ['one row for the older one', [row(-100, NOON + 4 * MINUTE)], ['first']],
  ['a row 15 minutes before', [row(-100, NOON - 15 * MINUTE)], ['first']],
  ['a row that came too early', [row(-100, NOON - 15 * MINUTE - 1)], []],
  ['another amount', [row(-100.005, NOON)], []],
])('%s', (_what, rows, ids) => {
  expect([...venueConfirmedWithdrawalIds(rows, [second, first])]).toEqual(ids);
});

test('only what is submitted is looked for', () => {
  const arrived = withdrawal('arrived', NOON, 'arrived');
  expect(venueConfirmedWithdrawalIds({ rows: [row(-100, NOON)] }, [arrived]).size).toBe(0);
});
