import { expect, test } from 'vitest';
import { scrollToSee } from './focusedBox';

const seen = { top: 50, bottom: 400 };

test.each([
  ['in view with its error', { top: 300, bottom: 340 }, 0],
  ['in view without its error', { top: 330, bottom: 370 }, 10],
  ['behind the keyboard', { top: 500, bottom: 540 }, 180],
  ['above the page', { top: 30, bottom: 70 }, -28],
])('a box %s', (_, box, by) => {
  expect(scrollToSee(box, seen)).toBe(by);
});

test('a box that finds too little room shows itself before its error', () => {
  expect(scrollToSee({ top: 200, bottom: 240 }, { top: 50, bottom: 100 })).toBe(142);
});
