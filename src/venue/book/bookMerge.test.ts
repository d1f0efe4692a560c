/*
 * Checks both ways of combining books, with sides written as short texts so that an expected book
 * reads at a glance.
 */
import { describe, expect, test } from 'vitest';
import type { BookLevel } from '../l2/bookLevels';
import { applyBbo, mergeDepth } from './bookMerge';

/** "100x2" is a level of size 2 at the price 100. */
const side = (text: string): BookLevel[] =>
  text
    .split(' ')
    .filter(Boolean)
    .map((level) => {
      const [price, size] = level.split('x').map(Number);
      return { price: price!, size: size! };
    });
const text = (levels: readonly BookLevel[]) =>
  levels.map(({ price, size }) => `${price}x${size}`).join(' ');

describe('the best bid and offer over an older book', () => {
  const book = { bids: side('100x1 99x1'), asks: side('101x1 102x1') };
  // Each row gives the best bid and ask, then the bids and asks expected. An empty text means that
  // nobody offers on that side, and it reaches `applyBbo` as null.
  test.each([
    ['replace their own levels', '100x5', '101x6', '100x5 99x1', '101x6 102x1'],
    ['come first, and what they crossed is gone', '101.5x5', '', '101.5x5 100x1 99x1', '102x1'],
    [
      'take the other side with them when the price falls',
      '',
      '99.5x6',
      '99x1',
      '99.5x6 101x1 102x1',
    ],
  ])('%s', (_, bid, ask, bids, asks) => {
    const shown = applyBbo(book, { bid: side(bid)[0] ?? null, ask: side(ask)[0] ?? null });
    expect([text(shown.bids), text(shown.asks)]).toEqual([bids, asks]);
  });
});

test('beyond the fine book the coarse one goes on, less what is counted already', () => {
  const fine = { bids: side('100.5x1 100.3x2'), asks: side('101x1') };
  // Coarse bids are 1 apart, so the level at 100 covers 100 up to just below 101. The fine book
  // already counts 1 + 2 there, which leaves 5 - 3 = 2. The coarse ask at 101 is not beyond the
  // fine end and is dropped.
  const coarse = { bids: side('100x5 99x4 98x4'), asks: side('101x1 102x2 103x2') };
  const merged = mergeDepth(fine, coarse);
  expect(text(merged.bids)).toBe('100.5x1 100.3x2 100x2 99x4 98x4');
  expect(text(merged.asks)).toBe('101x1 102x2 103x2');
  expect(mergeDepth({ bids: [], asks: fine.asks }, { ...coarse, asks: [] })).toEqual({
    bids: coarse.bids,
    asks: fine.asks,
  });
});
