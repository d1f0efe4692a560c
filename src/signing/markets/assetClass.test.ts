/*
 * Checks how an asset id is sorted into perpetual or spot from two known lists, and that a wrong
 * class is refused with its own code.
 */
import { expect, test } from 'vitest';
import { assertAssetClass, resolveAssetClass, spotAssetId, spotWireCoin } from './assetClass';

/**
 * Spot index 7 has the id 10,000 + 7, which is also listed as a perpetual, hence "ambiguous".
 * Plain 5 is only an index, so as an id it is unknown.
 */
const known = { perpAssetIds: new Set([0, 10007]), spotIndexes: new Set([0, 5, 7]) };

test.each([
  [0, 'perp'],
  [10005, 'spot'],
  [10007, 'ambiguous'],
  [3, 'unknown'],
  [5, 'unknown'],
  [0.5, 'unknown'],
])('asset id %f is %s', (id, found) => {
  expect(resolveAssetClass(id, known)).toBe(found);
});

test.each([
  [3, 'perp', 'marketNotInPerpsMeta'],
  [3, 'spot', 'marketNotInSpotMeta'],
  [10005, 'perp', 'marketNotPerps'],
  [0, 'spot', 'marketNotSpot'],
  [10007, 'spot', 'marketNotSpot'],
] as const)('asset id %i is not signed for as %s', (id, expected, code) => {
  expect(() => assertAssetClass(id, expected, known)).toThrow(
    expect.objectContaining({ name: 'AssetClassMismatchError', code, retryable: true }),
  );
});

test('a spot pair is known to the venue by its index', () => {
  expect([0, 107].map(spotWireCoin)).toEqual(['PURR/USDC', '@107']);
  expect(spotAssetId(107)).toBe(10107);
  for (const index of [-1, 1.5]) {
    expect(() => spotAssetId(index)).toThrow('is not a non-negative integer');
  }
});
