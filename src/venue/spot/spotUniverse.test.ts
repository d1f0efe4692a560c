import { beforeEach, expect, test, vi } from 'vitest';
import type { SpotPair } from './spotMeta';
import { createSpotUniverse, SPOT_UNIVERSE_FRESH_MS } from './spotUniverse';

const pair = (index: number, baseToken = index + 100): SpotPair => ({
  index,
  name: `@${index}`,
  baseToken,
  quoteToken: 0,
  szDecimals: 2,
});

let now: number;
const fetchSpotUniverse = vi.fn(async () => [pair(0), pair(5), pair(7)]);
let universe: ReturnType<typeof createSpotUniverse>;

beforeEach(() => {
  now = 1000;
  fetchSpotUniverse.mockClear();
  universe = createSpotUniverse({ fetchSpotUniverse, time: { now: () => now } });
});

test('a pair is new only when it comes after the first list', () => {
  universe.adoptSpotUniverse([pair(0), pair(5)]);
  now = 2000;
  universe.adoptSpotUniverse([pair(0), pair(9)]);
  universe.adoptSpotUniverse([pair(0), pair(5), pair(9)]);
  expect([0, 5, 9].map(universe.peekSpotListedAt)).toEqual([0, 0, 2000]);
});

test('a pair that the venue lists no more is still known', async () => {
  universe.adoptSpotUniverse([pair(0), pair(5)]);
  universe.adoptSpotUniverse([pair(0)]);
  expect(await universe.resolveSpotPair(5)).toMatchObject({ name: '@5', delisted: true });
  universe.adoptSpotUniverse([pair(0), pair(5)]);
  expect(universe.peekSpotPair(5)).toMatchObject({ delisted: false });
});

test('a list in which a pair has become another one is refused whole', () => {
  universe.adoptSpotUniverse([pair(0), pair(7)]);
  expect(() => universe.adoptSpotUniverse([pair(9), pair(7, 1)])).toThrow(
    'Spot market data changed unexpectedly for pair 7',
  );
  expect(universe.peekSpotUniverseIndexes()).toEqual(new Set([0, 7]));
  expect(universe.peekSpotPair(0)).toMatchObject({ delisted: false });
});

test('the venue is asked once by all who wait, and again when the list is old', async () => {
  for (const index of [-1, 2.5, NaN]) {
    await expect(universe.resolveSpotPair(index)).rejects.toThrow(`Spot pair ${index} is not in`);
  }
  expect(fetchSpotUniverse).not.toHaveBeenCalled();
  await Promise.all([universe.resolveSpotPair(0), universe.loadSpotUniverse(true)]);
  await universe.resolveSpotPair(7);
  expect(fetchSpotUniverse).toHaveBeenCalledTimes(1);

  now += SPOT_UNIVERSE_FRESH_MS;
  fetchSpotUniverse.mockRejectedValueOnce(new Error('offline'));
  await expect(universe.resolveSpotPair(7)).rejects.toThrow('offline');
  await expect(universe.resolveSpotPair(8)).rejects.toThrow('Spot pair 8 is not in');
  expect(fetchSpotUniverse).toHaveBeenCalledTimes(3);
});
