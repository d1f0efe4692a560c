import { expect, test } from 'vitest';
import { nearRows } from './nearRows';

const KNOWN = [100, 200, 100, undefined, undefined, undefined]; // the last three count 133⅓ each

test.each([
  ['the top', KNOWN, { top: -50, bottom: 150 }, { first: 0, end: 2, above: 0, below: 500 }],
  ['its midst', KNOWN, { top: 300, bottom: 401 }, { first: 2, end: 4, above: 300, below: 800 / 3 }],
  ['all', KNOWN, { top: -1, bottom: 2000 }, { first: 0, end: 6, above: 0, below: 0 }],
  ['what is above', KNOWN, { top: -900, bottom: -1 }, { first: 0, end: 0, above: 0, below: 800 }],
  ['what is below', KNOWN, { top: 801, bottom: 999 }, { first: 6, end: 6, above: 800, below: 0 }],
] as const)('a page that shows %s of a list', (_, heights, seen, rows) => {
  const near = nearRows(heights, seen)!;
  expect(near).toMatchObject({ first: rows.first, end: rows.end });
  expect(near.above).toBeCloseTo(rows.above);
  expect(near.below).toBeCloseTo(rows.below);
});

test('before any row was drawn nobody knows which ones are near', () => {
  expect(nearRows([undefined], { top: 0, bottom: 100 })).toBeNull();
});
