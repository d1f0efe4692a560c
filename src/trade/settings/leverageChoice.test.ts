import { expect, test } from 'vitest';
import { leverageAtPercent, leverageMarks, steppedLeverage } from './leverageChoice';

test.each([
  [50, [1, 13, 25, 38, 50]],
  [40, [1, 10, 20, 30, 40]],
  [3, [1, 1, 2, 2, 3]],
])('the marks up to %dx', (max, marks) => {
  expect(leverageMarks(max)).toEqual(marks);
});

test('a choice stays between 1 and the maximum', () => {
  expect(leverageAtPercent(50, 50)).toBe(25);
  expect(leverageAtPercent(0, 50)).toBe(1);
  expect(steppedLeverage(1, -1, 50)).toBe(1);
  expect(steppedLeverage(50, 1, 50)).toBe(50);
  expect(steppedLeverage(50, 1, 40)).toBe(40);
});
