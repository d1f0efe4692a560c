import { expect, test } from 'vitest';
import { tabScrollTarget } from './tabScroll';

const strip = { width: 300, offset: 100 };

test.each([
  ['in view', { x: 150, width: 60 }, null],
  ['cut at the end', { x: 320, width: 60 }, 112],
  ['cut at the start', { x: 120, width: 60 }, 88],
  ['the first', { x: 0, width: 60 }, 0],
  ['not laid out', undefined, null],
])('a tab %s scrolls its strip to the right place', (_, tab, target) => {
  expect(tabScrollTarget(strip, tab)).toBe(target);
});
