import { expect, test } from 'vitest';
import { judgeEarnAction, type PendingEarnAction } from './earnLedger';

const ANCHOR = 1_790_000_000_000;
const record: PendingEarnAction = {
  operation: 'supply',
  amount: '25.00',
  tapAt: ANCHOR,
  nonce: ANCHOR,
  expiresAfter: ANCHOR + 90_000,
  seenHashes: ['0xseen'],
  venueAnchorMs: ANCHOR,
};
const lent = { type: 'borrowLend', token: 'USDC', operation: 'supply', amount: '25' };
const row = { time: ANCHOR + 5, hash: '0x1', delta: lent };
const dateHeader = new Date(ANCHOR + 60_000).toUTCString();

test.each([
  ['the action itself', {}, 'moved'],
  ['an amount that differs beyond all decimals', { amount: '25.000000001' }, 'moved'],
  ['another amount', { amount: '25.01' }, 'unknown'],
  ['the way back', { operation: 'withdraw' }, 'unknown'],
  ['another token', { token: 'HYPE' }, 'unknown'],
  ['a transfer', { type: 'send' }, 'unknown'],
])('a ledger with %s', (_what, delta, verdict) => {
  const rows = [{ ...row, delta: { ...lent, ...delta } }];
  expect(judgeEarnAction(record, { rows, complete: true, dateHeader })).toBe(verdict);
});

test.each([
  ['0xseen', ANCHOR + 5, 'unknown'],
  ['0x1', ANCHOR - 1000, 'moved'],
  ['0x1', ANCHOR - 1001, 'unknown'],
])('a row %s of %d was there before, or is the action', (hash, time, verdict) => {
  const walk = { rows: [{ ...row, hash, time }], complete: true, dateHeader };
  expect(judgeEarnAction(record, walk)).toBe(verdict);
});

test('who took back everything finds it under any amount', () => {
  const rows = [{ ...row, delta: { ...lent, operation: 'withdraw', amount: '7.3' } }];
  const all: PendingEarnAction = { ...record, operation: 'withdraw', amount: null };
  expect(judgeEarnAction(all, { rows, complete: true, dateHeader })).toBe('moved');
});

test('an action is given up only by the time of the venue, and by a ledger read to its end', () => {
  const at = (ms: number) => [{ ...row, time: ANCHOR + ms, delta: { type: 'deposit' } }];
  const judge = (ms: number, complete = true) =>
    judgeEarnAction(record, { rows: at(ms), complete, dateHeader: null });
  expect([judge(120_000), judge(120_001), judge(120_001, false)]).toEqual([
    'unknown',
    'not-moved',
    'unknown',
  ]);
  expect(judgeEarnAction(record, { rows: [], complete: true, dateHeader: null })).toBe('unknown');
});
