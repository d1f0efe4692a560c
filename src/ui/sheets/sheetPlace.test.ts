import { expect, test } from 'vitest';
import { scrimOpacity, sheetOffset } from './sheetPlace';

const open = { progress: 1, drag: 0, height: 400, lift: 0 };

test.each([
  ['in its place', open, 0],
  ['pulled down', { ...open, drag: 50 }, 50],
  ['closed', { ...open, progress: 0 }, 400],
  ['above a keyboard', { ...open, lift: 300 }, -300],
  ['closed over a keyboard, out of sight all the same', { ...open, progress: 0, lift: 300 }, 400],
])('a panel %s', (_, place, offset) => {
  expect(sheetOffset(place)).toBe(offset);
});

test.each([
  [0, 0.55],
  [400, 0.0825],
  [900, 0.0825],
])('pulled down by %s, the sheet leaves a scrim of %s', (drag, opacity) => {
  expect(scrimOpacity({ ...open, drag })).toBeCloseTo(opacity, 6);
});
