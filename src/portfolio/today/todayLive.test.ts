import { expect, test } from 'vitest';
import { todayLive } from './todayLive';

test('today is what the venue says, less what belongs to yesterday, at the prices of now', () => {
  const today = { pnl: '10', base: '100', fromMs: 1, toMs: 2 };
  const moves = { stretch: '-3', equityAtRead: 200, equityNow: 206 };
  expect(todayLive(today, moves)).toMatchObject({ pnl: 19, base: '97', venuePnl: '10' });
  expect(todayLive({ ...today, pnl: '-101' }).pct).toBeNull();
});
