/*
 * Plays the pin check against a map in place of the device's store. Each `startApp` loads the
 * modules anew, so their memory is empty while the map keeps its texts: a second call within a
 * test is a restart. The store is first read when a test asks for the pins, so a record may be
 * planted before or after the start.
 */
import { beforeEach, expect, test, vi } from 'vitest';

const PINS = 'vorlo.assetIdPins.v2.testnet';
const btc = { symbol: 'BTC', assetId: 0 };

let device: Map<string, string>;
beforeEach(() => {
  device = new Map();
});

async function startApp() {
  // Has to come before the imports, or they would give back the old modules with their pins still
  // in memory.
  vi.resetModules();
  const { keyValueStore } = await import('@/platform/keyValueStore');
  const get = vi.spyOn(keyValueStore, 'get').mockImplementation(async (k) => device.get(k) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(async (k, text) => void device.set(k, text));
  vi.spyOn(keyValueStore, 'remove').mockImplementation(async (k) => void device.delete(k));
  return { ...(await import('./assetIdPins')), get };
}

test('the first id that was signed for holds, also after a restart', async () => {
  const first = await startApp();
  await first.assertPinnedAssetId(btc);
  await first.assertPinnedAssetId(btc);
  await expect(first.assertPinnedAssetId({ ...btc, assetId: 3 })).rejects.toMatchObject({
    name: 'AssetIdMismatchError',
    pinned: 0,
    offered: 3,
    retryable: true,
  });
  const second = await startApp();
  await expect(second.assertPinnedAssetId({ ...btc, assetId: 3 })).rejects.toThrow(
    'nothing was signed',
  );
  // Pins are peeked from memory alone; the refused call above has loaded them.
  expect(second.peekPinnedAssetId(btc)).toBe(0);
});

test('a market on another dex than its name says is neither signed for nor pinned', async () => {
  const app = await startApp();
  const gold = { symbol: 'abc:GOLD', assetId: 110001 };
  await expect(app.assertPinnedAssetId(gold)).rejects.toMatchObject({
    name: 'AssetDexMismatchError',
  });
  // 110001 is in the builders' range, so it is the missing dex that fails, and that check comes
  // before the pin is set.
  expect(device.has(PINS)).toBe(false);
  await app.assertPinnedAssetId({ ...gold, dex: 'abc' });
  await app.assertPinnedAssetId({ ...btc, dex: '' });
  expect(JSON.parse(device.get(PINS)!)).toEqual({ 'abc:GOLD': 110001, BTC: 0 });
});

// A symbol without a dex needs an id below 10,000, one with a dex an id from 100,000 on. 10107 is
// in the spot range and fits neither.
test.each([
  ['ETH', 110001, undefined],
  ['ETH', 10107, undefined],
  ['xyz:GOLD', 1, 'xyz'],
  ['xyz:GOLD', 10107, 'xyz'],
])('%s is not signed for under id %i, which is of another kind', async (symbol, assetId, dex) => {
  // Nor where an earlier version has pinned it.
  device.set(PINS, JSON.stringify({ [symbol]: assetId }));
  const app = await startApp();
  await expect(app.assertPinnedAssetId({ symbol, assetId, dex })).rejects.toMatchObject({
    name: 'AssetIdMismatchError',
  });
  // Passes only because the planted pin was dropped on reading; had it been kept, this id would
  // not match it.
  const itsOwn = dex ? 110001 : 1;
  await app.assertPinnedAssetId({ symbol, assetId: itsOwn, dex });
  expect(app.peekPinnedAssetId({ symbol })).toBe(itsOwn);
});

test('while the pins cannot be read nothing is signed, and then they are read again', async () => {
  const app = await startApp();
  device.set(PINS, '{"BTC":0}');
  // Fails one read only. The failed load is not kept, so the next call goes to the store again.
  app.get.mockRejectedValueOnce(new Error('busy'));
  await expect(app.assertPinnedAssetId(btc)).rejects.toMatchObject({
    name: 'AssetPinUnavailableError',
  });
  await app.assertPinnedAssetId(btc);
});

test('of a damaged record the sound pins are kept', async () => {
  // Only BTC has a whole number for an id: "1" is a text and -1 is negative.
  device.set(PINS, '{"BTC":0,"ETH":"1","SOL":-1}');
  const app = await startApp();
  await app.loadPins();
  expect(['BTC', 'ETH', 'SOL'].map((symbol) => app.peekPinnedAssetId({ symbol }))).toEqual([
    0,
    undefined,
    undefined,
  ]);
});

// Both are refused before the pins are read; the second message is only the end of the whole one.
test.each([
  [{ symbol: '', assetId: 0 }, 'Market metadata is missing its symbol — nothing was signed.'],
  [{ symbol: 'BTC', assetId: 1.5 }, 'carries no valid asset id — nothing was signed.'],
])('%o is no market', async (market, message) => {
  const app = await startApp();
  await expect(app.assertPinnedAssetId(market)).rejects.toThrow(message);
});
