import { expect, test } from 'vitest';
import { marginPutIn, roiPct } from './positionFigures';

test.each([
  ['cross', false, { marginUsed: 30, unrealizedPnl: 10 }, 30],
  ['isolated', true, { marginUsed: 30, unrealizedPnl: 10 }, 20],
  ['isolated, all of it profit', true, { marginUsed: 10, unrealizedPnl: 12 }, null],
  ['isolated without a profit', true, { marginUsed: 30 }, null],
  ['unknown', false, {}, null],
])('margin put in: %s', (_, isolated, position, margin) => {
  expect(marginPutIn(isolated, position)).toBe(margin);
});

test('a return needs a margin', () => {
  expect(roiPct(5, 20)).toBe(25);
  expect(roiPct(5, 0)).toBeNull();
  expect(roiPct(5, null)).toBeNull();
});
