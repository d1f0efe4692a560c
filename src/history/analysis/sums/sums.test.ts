import { expect, test } from 'vitest';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { localDayStart } from '@/portfolio/periods/localDays';
import type { UserFill } from '@/venue/history/fills';
import type { SpotFillLabels } from './countedFills';
import { fillsPerDay } from './fillsPerDay';
import { historySource, ledgerSource } from './historySource';
import { rangeStartBefore } from './pnlRange';
import { transfersPerDay } from './transfersPerDay';

const DAY_MS = 86_400_000;
const MONDAY = localDayStart(Date.UTC(2026, 5, 15, 12));
const HYPE: SpotFillLabels = new Map([['@107', { label: 'HYPE/USDC', base: 'HYPE', l1: 'HYPE' }]]);

const fill = (changes: Partial<UserFill>) =>
  ({
    coin: 'BTC',
    px: 5,
    sz: 2,
    side: 'B',
    time: MONDAY,
    closedPnl: 0,
    fee: 0.01,
    builderFee: 0,
    feeToken: 'USDC',
    ...changes,
  }) as UserFill;

test.each([
  ['of the very moment a range begins', { time: MONDAY }, 10, 0.01],
  ['of a millisecond before', { time: MONDAY - 1 }, undefined, undefined],
  ['with a rebate', { fee: -0.01 }, 10, -0.01],
  ['of a known pair, paid in the coin', { coin: '@107', feeToken: 'HYPE' }, 10, 0.05],
  ['of a known pair, paid in USDC', { coin: '@107', feeToken: 'USDC:0x1' }, 10, 0.01],
  ['of a known pair, sold', { coin: '@107', feeToken: 'HYPE', side: 'A' as const }, 10, 0.01],
  ['of a pair that is not known', { coin: '@1' }, undefined, undefined],
])('a trade %s', (_name, changes, volume, fees) => {
  const day = fillsPerDay([fill(changes)], MONDAY, undefined, HYPE).get(MONDAY);
  expect(day?.volume).toBe(volume);
  if (fees === undefined) expect(day).toBeUndefined();
  else expect(day!.fees).toBeCloseTo(fees, 12);
});

test('transfers of a day are summed, and funding is none', () => {
  const row = (time: number, amount: number, kind: AssetHistoryRow['kind'] = 'transfer') =>
    ({ time, amount, kind }) as AssetHistoryRow;
  const rows = [
    row(MONDAY + DAY_MS + 5, -30),
    row(MONDAY + 9, -20),
    row(MONDAY + 5, 7, 'funding'),
    row(MONDAY, 100),
    row(MONDAY - 1, 1000),
  ];
  expect([...transfersPerDay(rows, MONDAY)]).toEqual([
    [MONDAY + DAY_MS, -30],
    [MONDAY, 80],
  ]);
});

test.each([
  [{ data: { isPartial: false }, isError: false }, 'live', 'live'],
  [{ data: { isPartial: true }, isError: false }, 'live', 'partial'],
  [{ data: { isPartial: true }, isError: true }, 'stale', 'stale'],
  [{ data: undefined, isError: false }, 'loading', 'loading'],
  [{ data: undefined, isError: true }, 'unavailable', 'unavailable'],
])('a read of %j is %s, as a ledger %s', (read, source, ledger) => {
  expect(historySource(read)).toBe(source);
  expect(ledgerSource(read)).toBe(ledger);
});

test('a range without a day begins at a midnight', () => {
  expect(rangeStartBefore(MONDAY, '7D')).toBe(localDayStart(MONDAY - 6.5 * DAY_MS));
  // Over a change of clocks too.
  const start = rangeStartBefore(localDayStart(Date.UTC(2026, 10, 20, 12)), '3M');
  expect(start).toBe(localDayStart(start));
  expect(new Date(start).getDate()).toBe(22);
});
