import { expect, test } from 'vitest';
import { pointsActivities } from './pointsActivity';

const entry = (id: string, sourceKind: string, day: number, reason?: string) => ({
  id,
  sourceKind,
  reason,
  amount: '12.6',
  createdAt: `2026-06-0${day}T00:00:00Z`,
});

test('the newest comes first, and each says what it was for', () => {
  const rows = pointsActivities([
    entry('a', 'cohort', 1, ''),
    entry('b', 'something new', 2),
    entry('c', 'invite', 4),
    entry('d', 'copy', 3, 'Volume bonus'),
  ]);
  expect(rows.map(({ id, kind, label }) => [id, kind, label])).toEqual([
    ['c', 'invite', 'Invite credit'],
    ['d', 'copy', 'Volume bonus'],
    ['b', 'fees', 'Trading fees'],
    ['a', 'fees', 'Trading fees'],
  ]);
});
