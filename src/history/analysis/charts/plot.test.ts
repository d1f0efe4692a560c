import { expect, test } from 'vitest';
import { barWidth, fmtShort, linePath, plotY, seriesHasPlot, zeroLabelTop } from './plot';

test('the label of 0 stands at the zero line, where it touches no other', () => {
  expect(plotY(0, -50, 150)).toBe(95.5);
  expect(zeroLabelTop(-50, 150)).toBe(88.5);
  expect(zeroLabelTop(-1, 150)).toBeNull();
  expect(zeroLabelTop(-150, 1)).toBeNull();
  expect(zeroLabelTop(0, 150)).toBeNull();
});

test.each([
  [[0, null, NaN, 0], false],
  [[0, -0.1], true],
  [[], false],
])('%j can be drawn: %s', (values, hasPlot) => {
  expect(seriesHasPlot(values)).toBe(hasPlot);
});

test('bars get narrow and no line breaks', () => {
  expect(barWidth(30, 300)).toBeCloseTo(6.53, 2);
  expect(barWidth(200, 300)).toBe(1.5);
  expect(linePath([{ dayMs: 1, value: 10 }], 300)).toBe('M2.0,4.0');
  const days = [10, -10, 0].map((value, dayMs) => ({ dayMs, value }));
  expect(linePath(days, 300)).toBe('M2.0,4.0 L128.0,126.0 L254.0,65.0');
});

test.each([
  [1500, '1.5K'],
  [-2_500_000, '-2.5M'],
  [12.5, '12.50'],
])('%s reads %s at the axis', (value, text) => {
  expect(fmtShort(value)).toBe(text);
});
