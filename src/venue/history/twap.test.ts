import { describe, expect, test } from 'vitest';
import { sentFill } from '../testing/accountAnswers';
import { parseTwapHistory, parseUserTwapSliceFills, twapStateOf } from './twap';

const state = {
  coin: 'BTC',
  side: 'B',
  sz: '1',
  executedSz: '0.5',
  executedNtl: '45000',
  minutes: 30,
  reduceOnly: false,
  randomize: true,
  timestamp: 1_700_000_000_000,
};
const row = (twapId: unknown, status: string, time = 1_700_000_000) => ({
  twapId,
  time,
  state,
  status: { status },
});

test.each([
  [0, {}, true],
  [-1, {}, false],
  ['7', {}, false],
  [1, { executedSz: '-1' }, false],
  [1, { minutes: 0 }, false],
])('id %s with %o can be read: %s', (twapId, fields, isReadable) => {
  expect(twapStateOf({ ...state, ...fields }, twapId) !== null).toBe(isReadable);
});

describe('the history', () => {
  const statuses = (...rows: unknown[]) =>
    parseTwapHistory(rows).map(({ state: { twapId }, status }) => `${twapId} ${status}`);

  test('keeps the last word on each order, in its first place', () => {
    const second = row(2, 'activated');
    expect(statuses(row(1, 'activated'), second, row(1, 'finished'))).toEqual([
      '1 finished',
      '2 activated',
    ]);
    expect(statuses(row(1, 'finished'), row(1, 'activated'))).toEqual(['1 finished']);
    expect(statuses(row(1, 'finished'), row(1, 'error', 1_700_000_001))).toEqual(['1 error']);
  });

  test('leaves out orders without an id, and what cannot be read', () => {
    expect(statuses(row(null, 'error'), row(1, 'finished'), {})).toEqual(['1 finished']);
    expect(() => statuses({})).toThrow('twapHistory: unrecognized answer');
  });

  test('takes a new word as it takes the others', () => {
    expect(statuses(row(1, 'activated'), row(1, 'expired'))).toEqual(['1 other']);
  });
});

test('a slice may come without a hash', () => {
  const slice = { twapId: 3, fill: { ...sentFill(), hash: 0 } };
  const [fill] = parseUserTwapSliceFills([slice, {}], '0xabc');
  expect(fill).toMatchObject({ twapId: 3, fill: { hash: `0x${'0'.repeat(64)}`, px: 90_000 } });
});
