import { expect, test } from 'vitest';
import { parseHttpDate } from './httpDate';

test.each([
  ['Thu, 17 Dec 2026 15:38:54 GMT', Date.UTC(2026, 11, 17, 15, 38, 54)],
  [' Thu, 17 Dec 2026 15:38:54 GMT ', Date.UTC(2026, 11, 17, 15, 38, 54)],
  ['2026-12-17T15:38:54Z', Date.UTC(2026, 11, 17, 15, 38, 54)],
  ['yesterday', null],
  ['', null],
])('the date "%s"', (text, ms) => {
  expect(parseHttpDate(text)).toBe(ms);
});
