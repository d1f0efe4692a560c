/*
 * Checks the fall time and the closing decision of a pull.
 */
import { expect, test } from 'vitest';
import { asksToClose, sheetFallMs } from './sheetPull';

// 700 / (2 × 1.1) gives 318; the results 18 and 2121 are clamped to 150 and 440.
test.each([
  [2, 700, 318],
  [0.2, 700, 260],
  [0, 700, 260],
  [5, 100, 150],
  [0.3, 700, 440],
])('left at a speed of %s with %i points to go, it falls in %i ms', (speed, distance, ms) => {
  expect(Math.round(sheetFallMs(speed, distance))).toBe(ms);
});

// Both limits are exclusive.
test.each([
  [120, 0.8, false],
  [121, 0, true],
  [10, 0.9, true],
])('let go after %i points at a speed of %s, it asks to close: %s', (dy, speed, asks) => {
  expect(asksToClose(dy, speed)).toBe(asks);
});
