import { expect, test } from 'vitest';
import type { LedgerUpdate } from '@/venue/history/ledger';
import {
  judgeSpotTransfer,
  ledgerResolveStartTime,
  snapshotTransferIdentity,
  SPOT_TRANSFER_STALE_MS,
  type PendingSpotTransfer,
} from './spotTransferLedger';

const ANCHOR = Date.UTC(2026, 4, 1, 12);
const TAP = ANCHOR + 500;
const record: PendingSpotTransfer = {
  amount: '5.00',
  tapAt: TAP,
  seenHashes: ['0xold'],
  venueAnchorMs: ANCHOR,
};

interface Row {
  time?: number;
  hash?: string;
  usdc?: string;
  toPerp?: boolean;
  type?: string;
}

const row = ({ time = ANCHOR, hash = '0xnew', ...delta }: Row = {}): LedgerUpdate => ({
  time,
  hash,
  delta: { type: 'accountClassTransfer', usdc: '5.0', toPerp: true, ...delta },
});

const fresh = TAP + SPOT_TRANSFER_STALE_MS;
const stale = fresh + 1;
const { venueAnchorMs: _, ...unanchored } = record;

test.each<[string, Partial<PendingSpotTransfer>, Row]>([
  ['its own row', {}, {}],
  ['an amount that differs beyond what the venue counts', {}, { usdc: '5.000000001' }],
  ['a row as early as the clocks may differ', {}, { time: ANCHOR - 1000 }],
  ['a move back', { toPerp: false }, { toPerp: false }],
])('%s shows that the transfer was made', (_what, change, found) => {
  expect(
    judgeSpotTransfer({ ...record, ...change }, { rows: [row(found)], complete: false }, TAP),
  ).toBe('moved');
});

test.each<[string, Row]>([
  ['another amount', { usdc: '5.01' }],
  ['the other direction', { toPerp: false }],
  ['an earlier transfer', { hash: '0xold' }],
  ['a row from before', { time: ANCHOR - 1001 }],
  ['a deposit', { type: 'deposit' }],
])('%s proves nothing', (_what, found) => {
  expect(judgeSpotTransfer(record, { rows: [row(found)], complete: true }, fresh)).toBe('unknown');
});

test.each([
  ['whole and late enough', record, true, stale, 'not-moved'],
  ['read while the backend may still be at work', record, true, fresh, 'unknown'],
  ['cut short', record, false, stale, 'unknown'],
  ['without a moment to count from', unanchored, true, stale, 'unknown'],
  ['the same after three days', unanchored, true, TAP + 3 * 86_400_000 + 1, 'not-moved'],
] as const)('a ledger without it, %s', (_what, pending, complete, readAt, verdict) => {
  expect(judgeSpotTransfer(pending, { rows: [], complete }, readAt)).toBe(verdict);
});

test('what the ledger showed before counts from its newest row, or from the venue clock', () => {
  const rows = [100, 300, 200].map((time) => row({ time, hash: `0x${time}` }));
  expect(snapshotTransferIdentity(rows, null)).toEqual({
    seenHashes: ['0x100', '0x300', '0x200'],
    venueAnchorMs: 300,
  });
  const date = 'Thu, 17 Dec 2026 16:03:31 GMT';
  expect(snapshotTransferIdentity([], date).venueAnchorMs).toBe(Date.parse(date));
  for (const none of [null, 'soon', 'Thu, 01 Jan 1970 00:00:00 GMT']) {
    expect(snapshotTransferIdentity([], none)).toEqual({ seenHashes: [] });
  }
  expect(ledgerResolveStartTime(record)).toBe(ANCHOR - 600_000);
  expect(ledgerResolveStartTime(unanchored)).toBe(TAP - 21_600_000);
});
