import { expect, test } from 'vitest';
import { bookLadder } from './bookLadder';

const level = (price: number, size = 1) => ({ price, size });

test('the best ask stands beside the spread, however few there are', () => {
  const { asks, bids, spread } = bookLadder({
    asks: [level(101, 4), level(102, 1), level(103, 2)],
    bids: Array.from({ length: 20 }, (_, place) => level(100 - place, place > 10 ? 50 : 2)),
  });
  expect(asks.map((ask) => ask?.price ?? null)).toEqual([
    ...Array.from({ length: 8 }, () => null),
    103,
    102,
    101,
  ]);
  expect(bids).toHaveLength(11);
  expect(spread).toBe(1);
  // Beside the largest that is shown, not beside those further down.
  expect([asks[10], asks[9], bids[0]].map((row) => row?.depthPct)).toEqual([100, 25, 50]);
});

test('small sizes do not fill their rows', () => {
  const { bids } = bookLadder({ bids: [level(100, 0.25)], asks: [] });
  expect(bids[0]?.depthPct).toBe(25);
});

test.each([
  ['no book', null],
  ['one side', { bids: [level(100)], asks: [] }],
  ['a locked book', { bids: [level(100)], asks: [level(100)] }],
  ['a crossed book', { bids: [level(101)], asks: [level(100)] }],
])('%s has no spread', (_, book) => {
  expect(bookLadder(book).spread).toBeNull();
});
