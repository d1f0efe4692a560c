import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { figureRows, marginPutIn, roiPct } from './positionFigures';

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

test('figures of another size are never mixed in', () => {
  const position = (coin: string, szi: number, marginUsed: number): VenuePositionMeta => ({
    coin,
    szi,
    marginUsed,
    isolated: false,
    leverage: 5,
    positionValue: 100,
  });
  const byCoin = new Map([
    ['BTC', position('BTC', 1, 10)],
    ['ETH', position('ETH', 2, 20)],
  ]);
  const snapshot = {
    byCoin: new Map([
      ['BTC', position('BTC', 1, 11)],
      ['ETH', position('ETH', 3, 33)],
    ]),
  };
  const rows = figureRows(byCoin, snapshot);
  expect([...rows.values()].map(({ marginUsed }) => marginUsed)).toEqual([11, 20]);
  expect(figureRows(byCoin, { byCoin })).toBe(byCoin);
  expect(figureRows(byCoin, null)).toBe(byCoin);
});
