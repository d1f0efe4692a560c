import { expect, test } from 'vitest';
import type { CurvePoint, PortfolioWindows } from '@/venue/account/portfolio';
import { dailyResults, summarizeDays } from './dailyResults';
import { localDayStart, utcDayStart } from './localDays';
import { periodResult, todayResult } from './periodResult';
import { lifetimePnlAt } from './pnlSeries';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const MONDAY = localDayStart(Date.UTC(2026, 5, 15, 12));

type Sampled = [at: number, pnl: number, worth: number];

const curves = (samples: readonly Sampled[]) => ({
  pnlHistory: samples.map(([at, pnl]): CurvePoint => [at, String(pnl)]),
  accountValueHistory: samples.map(([at, , worth]): CurvePoint => [at, String(worth)]),
});

const windows = (sampled: Record<string, readonly Sampled[]>): PortfolioWindows =>
  ['day', 'week', 'month', 'allTime', 'perpAllTime', 'perpDay'].flatMap((name) =>
    sampled[name] || !name.startsWith('perp') ? [[name, curves(sampled[name] ?? [])]] : [],
  );

test('a period counts from the sample before it, on what was there and what came', () => {
  const month = windows({
    month: [
      [MONDAY, 0, 100],
      [MONDAY + DAY, 10, 110],
      [MONDAY + 2 * DAY, 10, 210], // 100 paid in
      [MONDAY + 3 * DAY, 40, 190], // 30 earned, 50 taken out
    ],
  });
  expect(periodResult('month', month, 'standard', { sinceMs: MONDAY + DAY + 5 })).toMatchObject({
    book: 'account',
    fromMs: MONDAY + DAY,
    pnl: '30',
    base: '210',
    pct: 14.285714,
    inflow: '100',
    netTransfer: '50',
    equityEnd: '190',
  });
  expect(periodResult('day', month, 'standard')).toBeNull();
});

test.each([
  ['a loss larger than what was there', -101, null],
  ['all of it', -100, -100],
])('a percentage for %s', (_, pnl, pct) => {
  const week = windows({ week: [[MONDAY, 0, 100], [MONDAY + HOUR, pnl, 100 + pnl]] }); // prettier-ignore
  expect(periodResult('week', week, 'standard')?.pct).toBe(pct);
});

test('today begins at the last sample before midnight, which a longer window may hold', () => {
  const sampled = windows({
    day: [
      [MONDAY + HOUR, 0, 120],
      [MONDAY + 2 * HOUR, 7, 127],
    ],
    allTime: [
      [MONDAY - DAY, 0, 90],
      [MONDAY - 600_000, 25, 115],
      [MONDAY + 2 * HOUR, 37, 127],
    ],
  });
  const now = MONDAY + 2 * HOUR;
  expect(todayResult(sampled, 'standard', now)).toMatchObject({
    window: 'day',
    fromMs: MONDAY - 600_000,
    pnl: '12',
    base: '115',
  });
  expect(lifetimePnlAt(sampled, 'account', MONDAY - 600_000)).not.toBeNull();
  expect(lifetimePnlAt(sampled, 'account', MONDAY)).toBeNull();
  expect(todayResult(windows({ allTime: [[now, 1, 1]] }), 'standard', now)).toBeNull();
});

test('a sample at midnight closes the day before, the first one counts for its own', () => {
  const week = windows({
    week: [
      [MONDAY, 0, 100],
      [MONDAY + DAY, 5, 105],
      [MONDAY + DAY + HOUR, 2, 132], // 30 paid in
    ],
  });
  const days = dailyResults('week', week, 'standard');
  expect(days).toMatchObject([
    { dayMs: MONDAY, pnl: '5', cum: '5', cumPct: 5, equity: '105', netTransfer: '0' },
    { dayMs: MONDAY + DAY, pnl: '-3', cum: '2', equity: '132', netTransfer: '30' },
  ]);
  expect(summarizeDays(days)).toEqual({
    totalProfit: '5',
    totalLoss: '3',
    net: '2',
    winningDays: 1,
    losingDays: 1,
    breakevenDays: 0,
  });
});

test('the last 90 days are days of the calendar, however few samples there are', () => {
  const weekly = Array.from({ length: 60 }, (_, week): Sampled => {
    const noon = MONDAY + week * 7 * DAY + 12 * HOUR;
    return [noon, week, 100 + week];
  });
  const all = { dayOf: utcDayStart, lastDays: 90 };
  const days = dailyResults('allTime', windows({ allTime: weekly }), 'standard', all);
  expect(days.length).toBe(13);
  expect(days.at(-1)!.dayMs - days[0]!.dayMs).toBeLessThan(90 * DAY);
  expect(days[0]).toMatchObject({ pnl: '1', cum: '1' });
});

test('a known midnight moves profit to the day that earned it', () => {
  const sampled = windows({
    allTime: [
      [MONDAY + HOUR, 100, 1000],
      [MONDAY + 23 * HOUR, 110, 1010],
      [MONDAY + DAY + HOUR, 150, 1050],
    ],
  });
  const boundary = { dayStartMs: MONDAY + DAY, perps: null, account: '145' };
  const pnls = (beforeMidnight: typeof boundary, lastDays?: number) =>
    dailyResults('allTime', sampled, 'standard', { beforeMidnight, lastDays }).map(
      ({ pnl }) => pnl,
    );
  expect(pnls(boundary)).toEqual(['45', '5']);
  expect(pnls(boundary, 1)).toEqual(['5']); // as in a longer range
  expect(pnls({ ...boundary, dayStartMs: MONDAY })).toEqual(['10', '40']);
});
