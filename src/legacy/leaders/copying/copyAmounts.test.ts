import { expect, test } from 'vitest';
import { copyFormOf, copySettingsOf, typedAmount } from './copyAmounts';

test.each([
  ['0', undefined],
  ['-5', undefined],
  ['abc', undefined],
  ['', undefined],
  ['12.5', 12.5],
  ['12,5', 12.5],
])('a stop loss of "%s" is kept as %s', (stopLoss, stopLossPct) => {
  const form = { ...copyFormOf(undefined), allocation: '50', stopLoss };
  expect(copySettingsOf(form)).toEqual({
    allocationUsd: 50,
    ...(stopLossPct !== undefined && { stopLossPct }),
  });
});

test('what was set comes back, but for a leverage that is not offered', () => {
  const settings = { allocationUsd: 75, leverageCap: 5, stopLossPct: 20, maxPositionUsd: 300 };
  expect(copySettingsOf(copyFormOf(settings))).toEqual(settings);
  expect(copyFormOf({ allocationUsd: 75, leverageCap: 3 }).leverage).toBe('leader');
  expect(typedAmount('much')).toBe(0);
});
