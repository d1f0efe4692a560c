import { expect, test } from 'vitest';
import { lineChart } from './lineChart';

test('a line reaches from edge to edge, and its extremes stay inside', () => {
  expect(lineChart([1, 3, 2], 200, 120)?.path).toBe('M 0.00 114.00 L 100.00 6.00 L 200.00 60.00');
  expect(lineChart([5, 5], 200, 120)?.path).toBe('M 0.00 114.00 L 200.00 114.00');
});

test.each([
  [[1], 200],
  [[], 200],
  [[1, 2], 0],
])('%j on %s points draw nothing', (values, width) => {
  expect(lineChart(values, width, 120)).toBeNull();
});

test.each([
  [0, 0],
  [49, 0],
  [50, 1],
  [199, 2],
  [250, 2],
  [-9, 0],
])('a finger at %s means point %s', (x, index) => {
  expect(lineChart([1, 3, 2], 200, 120)?.indexAt(x)).toBe(index);
});
