/*
 * Checks where a panel stands, how dark its scrim is and how far a keyboard lifts it, using plain
 * numbers for a panel 400 points high.
 */
import { expect, test } from 'vitest';
import { liftAboveKeyboard, scrimOpacity, sheetOffset } from './sheetPlace';

const open = { progress: 1, drag: 0, height: 400, lift: 0 };

// Closed with a lift of 300, the panel travels 400 + 300 and the lift takes 300 off again, leaving
// 400.
test.each([
  ['in its place', open, 0],
  ['pulled down', { ...open, drag: 50 }, 50],
  ['closed', { ...open, progress: 0 }, 400],
  ['above a keyboard', { ...open, lift: 300 }, -300],
  ['closed over a keyboard, out of sight all the same', { ...open, progress: 0, lift: 300 }, 400],
])('a panel %s', (_, place, offset) => {
  expect(sheetOffset(place)).toBe(offset);
});

// A full pull leaves 0.55 × 0.15 = 0.0825, and pulling further than the height changes nothing.
test.each([
  [0, 0.55],
  [400, 0.0825],
  [900, 0.0825],
])('pulled down by %s, the sheet leaves a scrim of %s', (drag, opacity) => {
  expect(scrimOpacity({ ...open, drag })).toBeCloseTo(opacity, 6);
});

// With `below` at 60 the box needs 300 - 60 = 240, which outweighs the 120 of room.
test.each([
  ['a low panel rises by all of the keyboard', { most: 400, below: 100 }, 300],
  ['a high one stops under the top of the window', { most: 120, below: 250 }, 120],
  ['but not before its box is seen', { most: 120, below: 60 }, 240],
  ['one without a box to type into leaves no button covered', null, 300],
])('%s', (_, box, lift) => {
  expect(liftAboveKeyboard(300, box)).toBe(lift);
});
