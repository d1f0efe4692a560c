import { expect, test } from 'vitest';
import { withMove } from './broughtMargin';
import type { BroughtMargin, MarginMove } from './marginPlan';

const lane = { accountValue: 500, withdrawable: 400 };
const before = { worth: 20, inUse: 5 };
const known: BroughtMargin = { dex: 'xyz', direction: 'to_dex', usdc: 100, ...before };
const other: BroughtMargin = { ...known, dex: 'abc' };

test.each<[string, MarginMove, Partial<BroughtMargin>]>([
  ['adds to it', { dex: 'xyz', direction: 'to_dex', amount: '30.00' }, { usdc: 130 }],
  ['takes part of it home', { dex: 'xyz', direction: 'from_dex', amount: '30.00' }, { usdc: 70 }],
  [
    'takes home more than that',
    { dex: 'xyz', direction: 'from_dex', amount: '130.00' },
    { direction: 'from_dex', usdc: 30, worth: 500, inUse: 100 },
  ],
])('a second order beside what one has brought %s', (_, move, change) => {
  expect(withMove([known, other], lane, move)).toEqual([other, { ...known, ...change }]);
});
