import { expect, test } from 'vitest';
import {
  joinPositionHistory,
  parsePositionHistoryRows,
  type PositionHistoryRow,
} from './positionHistory';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

const position = (closedMs: number, openedMs = 0) => ({ coin: 'BTC', openedMs, closedMs });
const row = (closedMs: number, openedMs: number | null = null): PositionHistoryRow => ({
  coin: 'BTC',
  leverage: 5,
  closedMs,
  openedMs,
});

test.each([
  ['two minutes apart', row(HOUR + 2 * MINUTE), true],
  ['a little more', row(HOUR + 2 * MINUTE + 1), false],
  ['opened at another time', row(HOUR, 2.5 * MINUTE), false],
  ['another coin', { ...row(HOUR), coin: 'btc' }, false],
])('%s', (_what, record, isPaired) => {
  expect(joinPositionHistory([position(HOUR)], [record]).size).toBe(isPaired ? 1 : 0);
});

test('each record belongs to one position, the nearest', () => {
  const [later, earlier] = [position(HOUR + MINUTE), position(HOUR)];
  const [near, far] = [row(HOUR + 1), row(HOUR + 2 * MINUTE)];
  const pairs = joinPositionHistory([later, earlier], [far, near]);
  expect([pairs.get(later), pairs.get(earlier)]).toEqual([far, near]);
});

test('records are read as far as they can be', () => {
  const closedAt = '2027-01-01T00:00:00Z';
  const openedAt = '2026-12-31T00:00:00Z';
  const rows = parsePositionHistoryRows([
    { symbol: 'BTC', closedAt, openedAt, openedAtIsVenueTime: true, leverage: '20' },
    { symbol: 'BTC', closedAt, openedAt, leverage: '0' },
    { symbol: 'BTC', closedAt: 'soon' },
    null,
  ]);
  expect(rows.map(({ leverage, openedMs }) => [leverage, openedMs])).toEqual([
    [20, Date.parse(openedAt)],
    [null, null],
  ]);
  expect(parsePositionHistoryRows(undefined)).toEqual([]);
});
