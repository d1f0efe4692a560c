import { expect, test } from 'vitest';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { withStops } from './venueStops';

const held = { side: 'long', takeProfit: 110, stopLoss: 90 } as PositionPreview;

test('a stop that the venue does not know is none', () => {
  expect(withStops(held, { tp: [], sl: ['95'] })).toEqual({ side: 'long', stopLoss: 95 });
});

test.each(['long', 'short'] as const)('of several stops of a %s the nearest is shown', (side) => {
  const [above, below] = [
    ['120', '105'],
    ['80', '95'],
  ];
  const stops = side === 'long' ? { tp: above!, sl: below! } : { tp: below!, sl: above! };
  const { takeProfit, stopLoss } = withStops({ ...held, side }, stops);
  expect([takeProfit, stopLoss].sort()).toEqual([105, 95]);
});
