import { expect, test } from 'vitest';
import {
  chartSheetCeiling,
  chartSheetOpenHeight,
  chartSheetTarget,
  isSheetDrag,
  staysOpen,
} from './sheetGeometry';

test.each([
  [800, 300, 0, 336, 299],
  [800, 700, 0, 170, 170],
  [700, 500, 0, 194, 194],
  [700, 500, 60, 254, 254],
  [0, 0, 0, 220, 220],
])(
  'on a screen of %d, below a form that ends at %d, scrolled by %d: wants %d, opens to %d',
  (screen, formBottom, scrolled, target, height) => {
    expect(chartSheetTarget(screen, formBottom, scrolled)).toBe(target);
    expect(chartSheetOpenHeight(target)).toBe(height);
    expect(target).toBeLessThanOrEqual(chartSheetCeiling(screen));
  },
);

test.each([
  [0, 10, false],
  [0, 20, true],
  [25, 20, false],
  [0, -20, false],
])('a move by %d and %d drags the sheet: %s', (dx, dy, isDrag) => {
  expect(isSheetDrag(dx, dy)).toBe(isDrag);
});

test.each([
  [170, 0, true],
  [150, 0, false],
  [60, -0.6, true],
  [290, 0.6, false],
])('let go at %d of 300 with a speed of %d it opens: %s', (height, speed, opens) => {
  expect(staysOpen(height, 300, speed)).toBe(opens);
});
