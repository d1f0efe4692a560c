/*
 * Checks which notifications count as news of money: those of a money type that are unseen and
 * later than the last refresh. The limit is first given by hand, then by a device whose clock
 * disagrees with the venue's.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { noteVenueClockSample } from '@/execution/posting/venueClock';
import { HOUR_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { newMoneyNotificationIds } from './moneyNotifications';

const SINCE = Date.parse('2026-01-01T12:00:00Z');

afterEach(() => void vi.restoreAllMocks());

test('only money that has moved since the last refresh calls for another', () => {
  const told = (id: string, type: string, createdAt?: string) => ({ id, type, createdAt }) as never;
  const list = [
    told('after', 'money.deposit_credited', '2026-01-01T12:00:01Z'),
    told('at', 'money.deposit_credited', '2026-01-01T12:00:00Z'),
    told('undated', 'money.withdrawal_sent'),
    told('seen', 'money.withdrawal_sent'),
    told('alert', 'price.alert', '2026-01-01T12:00:01Z'),
  ];
  // `at` equals the limit and drops out, while `undated` stays because it has no date to compare.
  expect(newMoneyNotificationIds(new Set(['seen']), list, SINCE)).toEqual(['after', 'undated']);
  expect(newMoneyNotificationIds(new Set(), undefined)).toEqual([]);
});

test('money that came after the last refresh is news on a phone that runs an hour fast, too', () => {
  // The device says 13:00 while the venue says 12:00. Money credited at 12:00:30 would look older
  // than the refresh if 13:00 were not turned into venue time first.
  const refreshedAt = SINCE + HOUR_MS;
  vi.spyOn(clock, 'now').mockReturnValue(refreshedAt);
  noteVenueClockSample(SINCE);
  const credited = { id: 'new', type: 'money.deposit_credited', createdAt: '2026-01-01T12:00:30Z' };
  expect(newMoneyNotificationIds(new Set(), [credited], refreshedAt)).toEqual(['new']);
});
