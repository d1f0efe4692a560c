import { expect, test } from 'vitest';
import {
  isReduceTooSmall,
  isShareChosen,
  NEW_REDUCE,
  withCustom,
  withShare,
} from './reduceEntries';

test('chips and a typed amount follow each other', () => {
  const half = withShare(NEW_REDUCE, 0.5, 1234);
  expect(half).toMatchObject({ fraction: 0.5, custom: '617' });
  const typed = withCustom(half, '619', 1234);
  expect(typed.custom).toBe('619');
  expect(isShareChosen(typed, 0.5)).toBe(true);
  expect(isShareChosen(withCustom(half, '700', 1234), 0.5)).toBe(false);
});

test.each([
  ['0', null],
  ['-5', null],
  ['61.500,00', null],
  ['0,5', 0.0005],
  ['5000', 1],
])('"%s" of 1000 USDC is the share %s', (custom, fraction) => {
  expect(withCustom(NEW_REDUCE, custom, 1000).fraction).toBe(fraction);
});

test('the venue sells no crumbs at market', () => {
  const crumb = withShare(NEW_REDUCE, 0.25, 30);
  const position = { size: 0.0005, mark: 60_000 };
  expect(isReduceTooSmall(crumb, position)).toBe(true);
  expect(isReduceTooSmall({ ...crumb, type: 'limit' }, position)).toBe(false);
  expect(isReduceTooSmall(withShare(NEW_REDUCE, 0.5, 30), position)).toBe(false);
});
