import { expect, test } from 'vitest';
import { fmtDateTime, fmtLasting } from './timeFormat';

test('a time is written with all its digits', () => {
  expect(fmtDateTime(new Date(2026, 0, 2, 3, 4, 5).getTime())).toBe('2026-01-02 03:04:05');
  expect(fmtDateTime(Date.parse(''))).toBe('—');
});

test.each([
  [59_000, '0m'],
  [60 * 60_000, '1h 0m'],
  [(24 * 60 + 5) * 60_000, '1d 0h 5m'],
  [-1, '0m'],
  [NaN, '0m'],
])('%s ms lasted %s', (ms, text) => {
  expect(fmtLasting(ms)).toBe(text);
});
