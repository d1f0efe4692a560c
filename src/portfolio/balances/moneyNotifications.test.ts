import { expect, test } from 'vitest';
import { newMoneyNotificationIds } from './moneyNotifications';

const SINCE = Date.parse('2026-01-01T12:00:00Z');

test('only money that has moved since the last refresh calls for another', () => {
  const told = (id: string, type: string, createdAt?: string) => ({ id, type, createdAt }) as never;
  const list = [
    told('after', 'money.deposit_credited', '2026-01-01T12:00:01Z'),
    told('at', 'money.deposit_credited', '2026-01-01T12:00:00Z'),
    told('undated', 'money.withdrawal_sent'),
    told('seen', 'money.withdrawal_sent'),
    told('alert', 'price.alert', '2026-01-01T12:00:01Z'),
  ];
  expect(newMoneyNotificationIds(new Set(['seen']), list, SINCE)).toEqual(['after', 'undated']);
  expect(newMoneyNotificationIds(new Set(), undefined)).toEqual([]);
});
