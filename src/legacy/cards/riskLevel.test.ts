import { expect, test } from 'vitest';
import { riskFromLeverage } from './riskLevel';

test.each([
  [7.99, 'low'],
  [8, 'medium'],
  [19.9, 'medium'],
  [20, 'high'],
])('a leverage of %s is a risk that is %s', (leverage, level) => {
  expect(riskFromLeverage(leverage)).toBe(level);
});
