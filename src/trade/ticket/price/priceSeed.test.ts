import { expect, test } from 'vitest';
import { quickLiveSeedText, quickSeedText } from './priceSeed';

test('a picked price stays as it is, and a live one comes to the nearest that can be ordered', () => {
  expect(quickSeedText(0.1, 2)).toBe('0.1000');
  expect(quickSeedText(0.123456, 2)).toBe('0.123456');
  expect(quickLiveSeedText(0.123456, 2)).toBe('0.1235');
  expect([quickSeedText(0), quickLiveSeedText(NaN)]).toEqual(['', '']);
});
