import type { Leverage } from '@contract/venue';
import { expect, test } from 'vitest';
import { judgeSettingRead, type SettingDoubt } from './settingEvidence';

const cross = (value: number): Leverage => ({ type: 'cross', value });
const SENT = 1_790_000_000_000;
const TWO_DAYS = 172_860_000;

const doubt = (known: Partial<SettingDoubt> = {}): SettingDoubt => ({
  attempted: cross(20),
  sentAt: SENT,
  seen: cross(5),
  since: SENT + 1000,
  ...known,
});
const read = (setting: Leverage, afterMs: number, venueNow: number | null = SENT + afterMs) => ({
  setting,
  now: SENT + afterMs,
  venueNow,
});

test.each([
  ['the attempted setting shows', doubt({ seen: null }), read(cross(20), 500), null],
  ['the old one stays for ten seconds', doubt(), read(cross(5), 11_000), SENT + TWO_DAYS],
  ['the change is too old to be applied', doubt(), read(cross(5), TWO_DAYS + 1), null],
  [
    'nobody knows when it was sent',
    doubt({ sentAt: 0 }),
    read(cross(5), 11_000),
    SENT + 11_000 + TWO_DAYS,
  ],
  ['nor what time it is there', doubt({ sentAt: 0 }), read(cross(5), 11_000, null), Infinity],
  [
    'the record is unreadable',
    doubt({ attempted: undefined }),
    read(cross(5), 11_000),
    SENT + TWO_DAYS,
  ],
])('settled: %s', (_, before, answer, watchUntil) => {
  expect(judgeSettingRead(before, answer)).toEqual({ isSettled: true, watchUntil });
});

test('another value, or another mode, begins the wait anew', () => {
  expect(judgeSettingRead(doubt(), read(cross(5), 10_999))).toEqual({
    isSettled: false,
    doubt: doubt(),
  });
  const isolated = { type: 'isolated', value: 5 } as const;
  expect(judgeSettingRead(doubt(), read(isolated, 30_000))).toEqual({
    isSettled: false,
    doubt: doubt({ seen: isolated, since: SENT + 30_000 }),
  });
});
