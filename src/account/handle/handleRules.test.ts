import { expect, test } from 'vitest';
import { handleCooldownDays } from './handleRules';

const NOW = Date.parse('2026-06-01T12:00:00Z');

test.each([
  ['2026-06-01T12:00:00.001Z', 1],
  ['2026-06-02T13:00:00Z', 2],
  ['2026-06-01T12:00:00Z', 0],
  ['soon', 0],
  [null, 0],
  [undefined, 0],
])('a change that is allowed at %s is %i days away', (nextChangeAt, days) => {
  expect(handleCooldownDays(nextChangeAt, NOW)).toBe(days);
});
