import { expect, test } from 'vitest';
import { isSettled, NO_ROWS, withRows } from './rowPlaces';

const settledAfter = (before: string, after: string, ms: number) => {
  const now = withRows(withRows(NO_ROWS, [...before], 0), [...after], 1_000);
  return [...after].filter((key) => isSettled(now, key, 1_000 + ms)).join('');
};

test.each([
  ['a first list', '', 'abc', 0, 'abc'],
  ['what moved up waits, what stayed does not', 'abcd', 'acd', 499, 'a'],
  ['and no longer than needed', 'abcd', 'acd', 500, 'acd'],
  ['a new row where another stood', 'ab', 'nab', 0, 'b'],
  ['a new last row', 'ab', 'abn', 0, 'abn'],
])('%s', (_, before, after, ms, settled) => {
  expect(settledAfter(before, after, ms)).toBe(settled);
});

test('a change elsewhere does not end the wait', () => {
  const moved = withRows(withRows(NO_ROWS, ['a', 'b', 'c'], 0), ['b', 'c'], 1_000);
  const later = withRows(moved, ['b', 'c', 'd'], 1_200);
  expect(isSettled(later, 'b', 1_300)).toBe(false);
});
