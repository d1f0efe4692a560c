import { expect, test } from 'vitest';
import type { TwapHistoryRow, TwapState } from '@/venue/history/twap';
import {
  fmtFixedGrouped,
  fmtLasting,
  fmtTotalTime,
  fmtTwapSize,
  twapProgressPct,
  twapTabRows,
  withUnlisted,
} from './twapRows';

const NOON = 1_790_000_000_000;
const DAY = 86_400_000;

const twap = (twapId: number, change: Partial<TwapState> = {}): TwapState => ({
  twapId,
  coin: 'BTC',
  side: 'B',
  sz: 1,
  executedSz: 0,
  executedNtl: 0,
  minutes: 30,
  reduceOnly: false,
  randomize: false,
  timestamp: NOON,
  ...change,
});
const past = (state: TwapState, status: TwapHistoryRow['status'], endedAt = NOON) => ({
  state,
  status,
  description: '',
  time: endedAt / 1000,
});

test('what runs is listed once, what has ended for a day', () => {
  const rows = twapTabRows(
    [twap(1), twap(2)],
    [
      past(twap(1), 'terminated'),
      past(twap(3, { timestamp: NOON + 1 }), 'finished', NOON - DAY + 60_000),
      past(twap(4), 'error', NOON - DAY - 1000),
      past(twap(5), 'activated'),
    ],
    NOON,
  );
  expect(rows.map(({ state, status }) => [state.twapId, status])).toEqual([
    [3, 'finished'],
    [2, 'activated'],
    [1, 'activated'],
  ]);
});

test('while the list of those that run is silent, the history names them', () => {
  const history = [past(twap(1), 'activated'), past(twap(2), 'activated'), past(twap(3), 'error')];
  expect(withUnlisted([twap(2)], history).map(({ twapId }) => twapId)).toEqual([2, 1]);
});

test.each([
  [1, 0.999, 99],
  [1, 1.2, 100],
  [0, 0, 0],
])('of %d, %d filled are %d percent', (sz, executedSz, percent) => {
  expect(twapProgressPct(twap(1, { sz, executedSz }))).toBe(percent);
});

test.each([
  [59_999, '59s'],
  [307_000, '5m 7s'],
  [3_600_000, '1h 00m'],
  [90_000_000, '1d 1h'],
  [-5, '0s'],
])('%d milliseconds read %s', (ms, text) => expect(fmtLasting(ms)).toBe(text));

test.each([
  [30, '30m'],
  [60, '1h'],
  [90, '1h 30m'],
  [1440, '1d'],
  [1570, '1d 2h'],
])('%d minutes read %s', (minutes, text) => expect(fmtTotalTime(minutes)).toBe(text));

test('figures', () => {
  expect(fmtTwapSize(1234.5)).toBe('1,234.5');
  expect(fmtTwapSize(1234.5, 3)).toBe('1,234.500');
  expect(fmtFixedGrouped(-5, 2)).toBe('−5.00');
  expect(fmtTwapSize(NaN)).toBe('—');
});
