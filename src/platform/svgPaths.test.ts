import { expect, test } from 'vitest';
import { hasWholePaths } from './svgPaths';

test.each([
  [true, ''],
  [true, ' M10,10 20 20L-.5.5 1e-3 2.z m1 1h3V4 5\n'],
  [true, 'M0 0c1 2 3 4 5 6 1 2 3 4 5 6s1-1 2-2q1 1 2 2t3,3'],
  [true, 'M0 0a1 1 0 01.5.5A10,10,0,1,0,5,5Z'],
  [false, 'L1 1'],
  [false, 'M1'],
  [false, 'M1 1L'],
  [false, 'M0 0 L1 NaN'],
  [false, 'M0 0L1,,1'],
  [false, 'M0 0z1 1'],
  [false, 'M0 0a1 1 0 2 0 5 5'],
  [false, 'M0 0x1 1'],
])('%s: a phone can read the path "%s"', (expected, path) => {
  const whole = '<path d="M0 0"/>';
  expect(hasWholePaths(`<svg id="d">${whole}<path fill='red' d='${path}'/></svg>`)).toBe(expected);
  expect(hasWholePaths(`<svg><path\nd="${path}"/>${whole}</svg>`)).toBe(expected);
});
