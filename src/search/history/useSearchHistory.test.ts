import { beforeEach, expect, test, vi } from 'vitest';

const device = new Map<string, string>();
let isBroken = false;
vi.mock('@/platform/keyValueStore', () => ({
  keyValueStore: {
    get: async (key: string) => {
      if (isBroken) throw new Error('unreadable');
      return device.get(key) ?? null;
    },
    set: async (key: string, text: string) => void device.set(key, text),
  },
}));

const KEY = 'vorlo.searchHistory.v1';
const stored = () => JSON.parse(device.get(KEY)!);

/** The store as it is after a start of the app. */
async function start() {
  vi.resetModules();
  const { useSearchHistory } = await import('./useSearchHistory');
  return useSearchHistory.getState;
}

beforeEach(() => {
  device.clear();
  isBroken = false;
});

test('eight choices are kept, the newest first, none twice', async () => {
  const history = await start();
  await history().load();
  for (const choice of ['A', 'B', 'C', 'D', 'E', 'F', 'G', 'BTC', ' ', 'ETH ', 'btc']) {
    history().add(choice);
  }
  const kept = ['btc', 'ETH', 'G', 'F', 'E', 'D', 'C', 'B'];
  expect(history().queries).toEqual(kept);
  expect(stored()).toEqual(kept);

  const later = await start();
  await later().load();
  expect(later().queries).toEqual(kept);
  later().clear();
  expect(stored()).toEqual([]);
});

test('a choice made before the device was read is added to what it holds', async () => {
  device.set(KEY, '["BTC","ETH"]');
  const history = await start();
  const loading = history().load();
  history().add('SOL');
  history().add('eth');
  await loading;
  expect(history().queries).toEqual(['eth', 'SOL', 'BTC']);
  expect(stored()).toEqual(['eth', 'SOL', 'BTC']);
});

test('what was cleared before the device was read does not come back', async () => {
  device.set(KEY, '["BTC"]');
  const history = await start();
  const loading = history().load();
  history().clear();
  await loading;
  expect(history().queries).toEqual([]);
});

test.each([
  ['["spot:12", 7, "fn:fx", "xyz:GOLD", "spot:abc"]', ['spot:12', 'fn:fx', 'xyz:GOLD', 'spot:abc']],
  ['{"0":"BTC"}', []],
  ['["BTC"', []],
])('of the stored %s it reads %j', async (text, queries) => {
  device.set(KEY, text);
  const history = await start();
  await history().load();
  expect(history()).toMatchObject({ queries, loaded: true });
});

test('a device that cannot be read takes new choices all the same', async () => {
  isBroken = true;
  const history = await start();
  await history().load();
  history().add('BTC');
  expect(stored()).toEqual(['BTC']);
});
