import { expect, test } from 'vitest';
import { earnAmount } from './earnAmount';

test.each([
  ['', 100, null, null],
  ['1,5', 100, 1.5, null],
  ['100', 100, 100, null],
  ['0.3', 0.1 + 0.2, 0.3, null],
  ['abc', 100, null, 'sheets.invalidAmount'],
  ['0', 100, null, 'sheets.amountNonZero'],
  ['100.01', 100, null, 'earn.overMax'],
  // Nobody knows yet whether it is too much.
  ['100', null, null, null],
])('"%s" of %s USDC', (typed, maximum, amount, problem) => {
  expect(earnAmount(typed, maximum)).toEqual({ amount, problem });
});
