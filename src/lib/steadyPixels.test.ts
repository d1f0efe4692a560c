import { expect, test } from 'vitest';
import { steadyPixels } from './steadyPixels';

test.each([
  // 13 points become 11.4 on a phone with 2.8125 pixels to a point, and 14 become 12.2 with 2.625.
  [37, 11, 36],
  [37, 10, 36],
  [34, 8, 33],
  [31, 11, 32],
  [39, 11, 39],
  [8, 11, 8],
])('a text of %i pixels that Android may fit, to %i at least, begins with %i', (...sizes) => {
  const [wanted, least, steady] = sizes;
  expect(steadyPixels(wanted, least)).toBe(steady);
});
