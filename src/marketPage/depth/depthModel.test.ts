import { expect, test } from 'vitest';
import type { BookLevels } from '@/venue/l2/bookLevels';
import { cumAt, depthModel, depthSelection } from './depthModel';
import { stepPath } from './stepPath';

/** One coin at each price. */
const side = (...prices: number[]) => prices.map((price) => ({ price, size: 1 }));
const book = (bids: number[], asks: number[]): BookLevels => ({
  bids: side(...bids),
  asks: side(...asks),
});

test('the range is the shorter reach, and stays until the book has changed by a fifth', () => {
  const first = depthModel(book([99, 90, 50], [101, 120]), null)!;
  expect(first).toMatchObject({ mid: 100, lo: 80, hi: 120, max: 2, spread: 2 });
  expect(first.bids.map(({ price }) => price)).toEqual([99, 90]);
  const near = depthModel(book([99, 50], [101, 122]), first)!;
  expect([near.lo, near.hi]).toEqual([80, 120]);
  const far = depthModel(book([99, 50], [101, 125]), near)!;
  expect([far.lo, far.hi]).toEqual([75, 125]);
});

test('no curve ever leaves the drawing', () => {
  const shallow = { bids: [{ price: 99, size: 10 }], asks: side(101) };
  const deeper = { bids: [{ price: 99, size: 11.5 }], asks: side(101) };
  expect(depthModel(deeper, depthModel(shallow, null))!.max).toBe(11.5);
});

test('an empty side has no figures', () => {
  expect(depthModel(book([], []), null)).toBeNull();
  const asksOnly = depthModel(book([], [100, 110]), null)!;
  expect(asksOnly).toMatchObject({ bids: [], mid: 100, lo: 90, hi: 110, spread: null });
  expect(depthSelection(asksOnly, 0).bid.cum).toBe(0);
});

test('what is selected lies on the curve of its side', () => {
  const model = depthModel(book([99, 95, 90], [101, 105, 110]), null)!;
  const x = (price: number) => price - model.lo;
  const y = (cum: number) => 10 - cum;
  const path = stepPath(model.bids, { x, y, endX: 0 });
  expect(path).toBe('M9.0,9.0 L5.0,9.0 L5.0,8.0 L0.0,8.0 L0.0,7.0 L0.0,7.0');
  // Between the bids at 99 and 95 only the first can be had: the flat part at its height.
  expect(cumAt(model.bids, 97, true)).toBe(1);
  expect(depthSelection(model, 0.5)).toMatchObject({
    distance: 0,
    bid: { cum: 0 },
    ask: { cum: 0 },
  });
  const edge = depthSelection(model, 0);
  expect(edge).toEqual(depthSelection(model, 1));
  expect(edge).toEqual({ distance: 10, bid: { price: 90, cum: 3 }, ask: { price: 110, cum: 3 } });
});

test('an area stands on its base', () => {
  const scales = { x: (price: number) => price, y: (cum: number) => cum };
  expect(stepPath([], { ...scales, baseY: 9 })).toBe('');
  expect(stepPath([{ price: 1, cum: 2 }], { ...scales, endX: 5, baseY: 9 })).toBe(
    'M1.0,2.0 L5.0,2.0 L5.0,9.0 L1.0,9.0 Z',
  );
});
