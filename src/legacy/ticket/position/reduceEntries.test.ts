import { expect, test } from 'vitest';
import { isReduceTooSmall, isShareChosen, NEW_REDUCE, reducePart } from './reduceEntries';

const half = { ...NEW_REDUCE, share: 0.5 };
const typed = (text: string) => ({ ...NEW_REDUCE, typed: text });

test('what was chosen stays so when the position doubles: a share, or an amount', () => {
  expect(reducePart(half, 1234)).toEqual({ fraction: 0.5, amount: '617' });
  expect(reducePart(half, 2468)).toEqual({ fraction: 0.5, amount: '1234' });
  expect(reducePart(typed('619'), 1234).fraction).toBeCloseTo(0.5016, 4);
  expect(reducePart(typed('619'), 2468)).toEqual({ fraction: 619 / 2468, amount: '619' });
});

test('a chip also stands for an amount that is nearly its share', () => {
  expect(isShareChosen(reducePart(typed('619'), 1234), 0.5)).toBe(true);
  expect(isShareChosen(reducePart(typed('700'), 1234), 0.5)).toBe(false);
});

test.each([
  ['0', null],
  ['-5', null],
  ['61.500,00', null],
  ['0,5', 0.0005],
  ['5000', 1],
  ['997', 1],
])('"%s" of 1000 USDC is the share %s', (text, fraction) => {
  expect(reducePart(typed(text), 1000).fraction).toBe(fraction);
});

test('the venue sells no crumbs at market', () => {
  const position = { size: 0.0005, mark: 60_000 };
  expect(isReduceTooSmall({ fraction: 0.25, amount: '8' }, position)).toBe(true);
  expect(isReduceTooSmall({ fraction: 0.5, amount: '15' }, position)).toBe(false);
});
