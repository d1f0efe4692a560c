/*
 * Follows the market list from a fresh answer to the device and back, with a map in place of the
 * store. A list is saved or read only if all of it is valid, while a fresh answer with bad rows is
 * merged with what was saved. `startApp` loads the module anew and so forgets which text it last
 * wrote; the map outlives it until the next test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { MarketList } from './marketList';

const KEY = 'vorlo.marketList.v1.testnet';
const row = { symbol: 'BTC', assetId: 0, szDecimals: 5, maxLeverage: 40 };
const list: MarketList = { env: 'testnet', assets: [row] };

const device = new Map<string, string>();

async function startApp() {
  vi.resetModules();
  const { keyValueStore } = await import('@/platform/keyValueStore');
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  const set = vi
    .spyOn(keyValueStore, 'set')
    .mockImplementation(async (key, text) => void device.set(key, text));
  return { ...(await import('./marketList')), set };
}

let app: Awaited<ReturnType<typeof startApp>>;
beforeEach(async () => {
  device.clear();
  app = await startApp();
});

test('an unchanged list is written once, and read back after a restart', async () => {
  await app.saveMarketList(list);
  // A copy, so it is the text that is compared and not the object.
  await app.saveMarketList({ ...list });
  expect(app.set).toHaveBeenCalledTimes(1);
  const restarted = await startApp();
  expect(await restarted.loadSavedMarketList()).toEqual(list);
  // Loading has noted the text of the list, so saving the same one writes nothing.
  await restarted.saveMarketList(list);
  expect(restarted.set).not.toHaveBeenCalled();
});

test('a list that could not be written is written again', async () => {
  // The failure does not reach the caller. It clears the noted text; otherwise the second save
  // would take the list for written and the load would find nothing.
  app.set.mockRejectedValueOnce(new Error('full'));
  await app.saveMarketList(list);
  await app.saveMarketList(list);
  expect(await app.loadSavedMarketList()).toEqual(list);
});

test.each<[string, unknown]>([
  ['of the other network', { ...list, env: 'mainnet' }],
  ['without rows', { ...list, assets: [] }],
  ['with one symbol twice', { ...list, assets: [row, { ...row, assetId: 1 }] }],
  ['with an asset id that is a text', { ...list, assets: [{ ...row, assetId: '0' }] }],
  ['with 19 size decimals', { ...list, assets: [row, { ...row, symbol: 'X', szDecimals: 19 }] }],
])('a list %s is neither kept nor read', async (_, bad) => {
  await app.saveMarketList(bad as MarketList);
  expect(app.set).not.toHaveBeenCalled();
  // Goes round the save to test the reading by itself. The wrapper is right, so only the list in
  // it can be the cause.
  device.set(KEY, JSON.stringify({ v: 1, at: 0, list: bad }));
  expect(await app.loadSavedMarketList()).toBeNull();
});

test('a damaged record is no list', async () => {
  device.set(KEY, '{"v":1');
  expect(await app.loadSavedMarketList()).toBeNull();
});

const eth = { symbol: 'ETH', assetId: 1, szDecimals: 4, maxLeverage: 25 };

// Each answer has a good BTC row and spoils ETH. Of two ETH rows neither is taken, as nothing
// tells which id is right.
test.each<[string, unknown[]]>([
  ['is null', [row, null]],
  ['counts in less than whole coins', [row, { ...eth, szDecimals: -5 }]],
  ['has more decimals than a number can', [row, { ...eth, szDecimals: 77 }]],
  ['stands there twice', [row, eth, { ...eth, assetId: 2 }]],
])('where a row of the answer %s, the saved one holds', async (_, assets) => {
  const answer = { env: 'testnet', assets } as MarketList;
  // Nothing is saved yet, so the market of the bad row is simply left out.
  expect(await app.soundMarketList(answer)).toEqual(list);
  await app.saveMarketList({ ...list, assets: [eth] });
  // Saved rows come first and fresh ones after them, hence ETH before BTC.
  expect(await app.soundMarketList(answer)).toEqual({ ...list, assets: [eth, row] });
});

test('beside a row that cannot be read no market gets another id', async () => {
  const known = { ...list, assets: [row, eth] };
  await app.saveMarketList(known);
  // The null makes the answer invalid as a whole, so its rows are held against the saved ones. ETH
  // comes with id 0 but was saved with 1: the fresh row is dropped and the saved one stays.
  const assets = [null, row, { ...eth, assetId: row.assetId }];
  expect(await app.soundMarketList({ ...list, assets } as MarketList)).toEqual(known);
});

test('an answer without a market that can be read is no list', async () => {
  // The network is right, so the answer gets past that check and fails for want of rows.
  const answer = { env: 'testnet', assets: [null] } as unknown as MarketList;
  await expect(app.soundMarketList(answer)).rejects.toThrow('market list unavailable');
  await app.saveMarketList(list);
  expect(await app.soundMarketList(answer)).toEqual(list);
});

test('an answer for another network is refused by name', () => {
  expect(app.assertMarketListEnv(list)).toBe(list);
  expect(() => app.assertMarketListEnv({ ...list, env: 'mainnet' })).toThrow(
    'The market list is for mainnet, but this app trades on testnet — nothing was signed.',
  );
  // Without an `env` the error has an empty name to show and says "an unknown network" instead.
  expect(() => app.assertMarketListEnv({ assets: [] } as unknown as MarketList)).toThrow(
    'is for an unknown network',
  );
});
