import { expect, test } from 'vitest';
import { bookRows } from './bookRows';

const levels = (...sizes: number[]) => sizes.map((size, index) => ({ price: 10 + index, size }));

test('depth counts from the best price outward, against the deeper side', () => {
  const { asks, bids, bidShare } = bookRows({
    asks: [
      { price: 10, size: 1 },
      { price: 20, size: 1 },
    ],
    bids: [{ price: 10, size: 6 }],
  });
  expect(asks.map(({ depthPct }) => depthPct)).toEqual([17, 50]);
  expect(bids.map(({ depthPct }) => depthPct)).toEqual([100]);
  expect(bidShare).toBe(75);
});

test('an empty book, and one deeper than is shown', () => {
  expect(bookRows(null)).toEqual({ asks: [], bids: [], bidShare: 50 });
  const { asks, bidShare } = bookRows({ asks: levels(1, 1, 1, 1, 1, 1, 900), bids: levels(2) });
  expect(asks).toHaveLength(6);
  expect(bidShare).toBe(25);
});
