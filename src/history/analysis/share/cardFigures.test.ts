import { expect, test } from 'vitest';
import type { DayPoint } from '../sums/dayPoints';
import { cardFigures, sparkline } from './cardFigures';

const day = (date: number, cumPct: number | null): DayPoint => ({
  dayMs: new Date(2026, 5, date).getTime(),
  fromMs: new Date(2026, 5, date).getTime(),
  pnl: 1,
  cum: -1234.5,
  cumPct,
  accValue: null,
});
const result = (points: DayPoint[]) =>
  ({ points, winningDays: 3, losingDays: 1, source: 'live' }) as const;

test('days on which nothing was won or lost do not count for the win rate', () => {
  const { period, percent, money, winRate } = cardFigures(result([day(1, 0), day(2, 2.5)]));
  expect([period, percent.value, money.value, winRate.value]).toEqual([
    '2026-06-01 – 2026-06-02',
    '+2.50%',
    '-1,234.50',
    '75%',
  ]);
});

test.each([
  ['of one day', [day(1, 3)], null],
  ['without percentages', [day(1, null), day(2, null)], null],
  ['with a gap', [day(1, null), day(2, 2)], '0.0,66.0 260.0,4.0'],
])('the line of a range %s', (_name, points, line) => {
  expect(sparkline(points)).toBe(line);
});

test('a history that could not be read shows no figure', () => {
  const figures = cardFigures({
    ...result([]),
    winningDays: 0,
    losingDays: 0,
    source: 'unavailable',
  });
  expect(figures).toMatchObject({ period: '—', percent: { value: '—' }, winRate: { value: '—' } });
});
