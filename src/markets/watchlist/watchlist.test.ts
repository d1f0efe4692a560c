import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { parseWatchlistAnswer, type WatchlistServer } from './watchlistServer';

const LIST = 'vorlo.watchlist.v1';
const PENDING = 'vorlo.watchlist.pending.v1';
const SYNCED = 'vorlo.watchlist.synced.v1:0xa';

beforeEach(() => void vi.resetModules());
afterEach(() => void vi.restoreAllMocks());

/** As after a start of the app, on a device with these records. */
async function start(records: Record<string, string> = {}, listed: string[] = []) {
  const device = new Map(Object.entries(records));
  const { keyValueStore } = await import('@/platform/keyValueStore');
  vi.spyOn(keyValueStore, 'get').mockImplementation(async (key) => device.get(key) ?? null);
  vi.spyOn(keyValueStore, 'set').mockImplementation(
    async (key, text) => void device.set(key, text),
  );
  vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
  const list = await import('./watchlist');
  const { createWatchlistSync } = await import('./createWatchlistSync');

  const backend = { listed: new Set(listed), sent: [] as string[], isDown: false };
  const server = {
    read: vi.fn(async () => (backend.isDown ? null : [...backend.listed])),
    send: vi.fn(async (key: string, isAdded: boolean) => {
      if (backend.isDown) return false;
      backend.sent.push(`${isAdded ? '+' : '-'}${key}`);
      if (isAdded) backend.listed.add(key);
      else backend.listed.delete(key);
      return true;
    }),
  } satisfies WatchlistServer;
  const sync = createWatchlistSync(server);
  list.setWatchlistMirror(sync.queueWatchlistOp);
  return {
    ...sync,
    hydrate: list.hydrateWatchlist,
    toggle: list.useWatchlist.getState().toggle,
    starred: () => [...list.useWatchlist.getState().symbols],
    record: (key: string): unknown => JSON.parse(device.get(key) ?? 'null'),
    device,
    backend,
    server,
  };
}

const settled = () => new Promise((resolve) => setImmediate(resolve));

test('stars set before the device was read join those that it holds', async () => {
  const app = await start({
    [LIST]: '["BTC","ETH",7,""]',
    [PENDING]: '{"ETH":"add","SOL":"remove"}',
  });
  app.toggle('xyz:TSLA');
  await app.hydrate();
  await settled();
  expect(app.starred()).toEqual(['BTC', 'ETH', 'xyz:TSLA']);
  expect(app.record(LIST)).toEqual(['BTC', 'ETH', 'xyz:TSLA']);
  expect(app.record(PENDING)).toEqual({ 'xyz:TSLA': 'add', ETH: 'add', SOL: 'remove' });
});

test.each(['{"BTC":true}', '[', 'null'])(
  'the damaged record %s counts as empty',
  async (record) => {
    const app = await start({ [LIST]: record, [PENDING]: record }, ['ETH']);
    await app.hydrate();
    expect(app.starred()).toEqual([]);
    await app.syncWatchlist('0xA');
    expect(app.starred()).toEqual(['ETH']);
  },
);

test('the first sync of a user takes the stars of the device along, a later one does not', async () => {
  const app = await start({ [LIST]: '["A","B"]' }, ['B', 'C']);
  void app.hydrate();
  await app.syncWatchlist(' 0xA ');
  expect(app.backend.sent).toEqual(['+A']);
  expect(app.starred()).toEqual(['B', 'C', 'A']);
  expect(app.record(SYNCED)).toBeGreaterThan(0);

  app.backend.listed.delete('A');
  await app.syncWatchlist('0xA');
  expect(app.starred()).toEqual(['B', 'C']);
});

test('stars of somebody whose session ended with the app are not taken for those of the next', async () => {
  const first = await start({ [LIST]: '["A"]' });
  void first.hydrate();
  await first.syncWatchlist('0xA');
  first.backend.isDown = true;
  first.toggle('B');
  await settled();

  vi.resetModules();
  const next = await start(Object.fromEntries(first.device), ['C']);
  void next.hydrate();
  await next.syncWatchlist('0xB');
  expect(next.backend.sent).toEqual([]);
  expect(next.starred()).toEqual(['C']);
});

test('a change that was not taken lies over the list of the backend, and goes along later', async () => {
  const app = await start({ [LIST]: '["ETH"]', [SYNCED]: '1' }, ['ETH']);
  await app.hydrate();
  app.setSignedIn(true);
  app.backend.isDown = true;
  app.toggle('ETH');
  await app.drainWatchlistOps();
  app.backend.isDown = false;
  app.server.send.mockResolvedValueOnce(false);
  await app.syncWatchlist('0xA');
  expect(app.starred()).toEqual([]);
  app.toggle('SOL');
  await app.drainWatchlistOps();
  expect(app.backend.sent).toEqual(['-ETH', '+SOL']);
  expect(app.record(PENDING)).toEqual({});
});

test('a star taken off while it is on its way is taken off at the backend too', async () => {
  const app = await start();
  await app.hydrate();
  let answer!: (isDone: boolean) => void;
  app.server.send.mockImplementationOnce(() => new Promise((resolve) => (answer = resolve)));
  app.toggle('BTC');
  const draining = app.drainWatchlistOps();
  await expect.poll(() => app.server.send).toHaveBeenCalledOnce();
  app.toggle('BTC');
  answer(true);
  await draining;
  await app.drainWatchlistOps();
  expect(app.backend.sent).toEqual(['-BTC']);
});

test('an answer without a list replaces nothing', async () => {
  const app = await start({ [LIST]: '["BTC"]', [SYNCED]: '1' });
  await app.hydrate();
  app.server.read.mockResolvedValue(null);
  await app.syncWatchlist('0xA');
  expect(app.starred()).toEqual(['BTC']);
  expect(app.msSinceSync()).toBeGreaterThan(1e9);
  expect(
    [{}, { symbols: ['BTC', 7] }, { symbols: 'BTC' }, [], null].map(parseWatchlistAnswer),
  ).toEqual([null, null, null, null, null]);
});

test.each(['before the device was read', 'while the list is read', 'while a change is sent'])(
  'nothing of a person who signs out %s reaches the next one',
  async (moment) => {
    const app = await start({ [LIST]: '["BTC"]', [PENDING]: '{"BTC":"add"}' }, ['ETH']);
    let answer!: () => void;
    const held = new Promise<void>((resolve) => (answer = resolve));
    if (moment === 'while the list is read') {
      app.server.read.mockImplementationOnce(() => held.then(() => ['ETH']));
    }
    if (moment === 'while a change is sent') {
      app.server.send.mockImplementationOnce(() => held.then(() => true));
    }
    const reading = app.hydrate();
    const syncing = app.syncWatchlist('0xA');
    if (moment !== 'before the device was read') {
      await reading;
      await settled();
    }
    app.forget();
    answer();
    await Promise.all([reading, syncing]);
    await settled();
    expect(app.starred()).toEqual([]);
    expect(app.record(LIST)).toEqual([]);
    expect(app.record(PENDING)).toEqual({});
    expect(app.backend.sent).toEqual([]);
  },
);
