import { expect, test } from 'vitest';
import { performance } from './performance';

/** From 1 on, one more each day. */
const closes = (days: number) => Array.from({ length: days }, (_, index) => index + 1);

test.each([
  ['the close so many days ago', closes(40), 30, 300],
  ['the oldest close of a younger pair', closes(40), 365, 3900],
  ['a single day', closes(1), 7, undefined],
  ['no day', [], 7, undefined],
  ['a first price of 0', [0, 5], 7, undefined],
])('%s', (_, days, back, change) => {
  expect(performance(days, back)).toBe(change);
});
