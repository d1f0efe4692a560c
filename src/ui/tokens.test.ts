import { expect, test } from 'vitest';
import { colors, lineHeight, tint, tintOpacity } from './tokens';

test('a tint is the rgba text of the colour', () => {
  expect(tint(colors.pnl.profit, tintOpacity.chip)).toBe('rgba(47,209,129,0.12)');
});

test.each([
  [15, 'body', 20],
  [15, 'numeral', 17],
  [34, 'numeral', 37],
  [13, 'body', 17],
  [11, 'numeral', 12],
  [11, 'body', 14],
  [18, 'body', 23],
] as const)('a line of size %s, %s, is %s high', (size, role, height) => {
  expect(lineHeight(size, role)).toBe(height);
});
