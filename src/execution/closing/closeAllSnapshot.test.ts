import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { closeAllSnapshot } from './closeAllSnapshot';

test.each([
  ['of no positions', [], 0],
  ['of all positions', [5, -7.5], -2.5],
  ['is unknown where one is', [5, undefined], null],
])('the profit %s', (_, profits, totalUnrealized) => {
  const positions = profits.map((unrealizedPnl) => ({ szi: 1, unrealizedPnl }));
  expect(closeAllSnapshot(positions as VenuePositionMeta[], [''])).toMatchObject({
    count: profits.length,
    totalUnrealized,
  });
});
