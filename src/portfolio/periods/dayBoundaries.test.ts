import { beforeEach, expect, test, vi } from 'vitest';

const stored = new Map<string, string>();
const get = vi.fn(async (key: string) => stored.get(key) ?? null);
vi.doMock('@/platform/keyValueStore', () => ({
  keyValueStore: { get, set: async (key: string, text: string) => void stored.set(key, text) },
}));

const KEY = 'vorlo.pnlDayBoundaries.v1';
const WALLET = `0x${'a'.repeat(40)}`;
const day = (dayStartMs: number, account = '1') => ({ dayStartMs, perps: null, account });
const record = (rows: unknown[]) => JSON.stringify({ v: 1, wallets: { [WALLET]: rows } });

beforeEach(() => {
  vi.useFakeTimers();
  stored.clear();
  get.mockClear();
  vi.resetModules();
});

const start = () => import('./dayBoundaries');
const settle = () => vi.advanceTimersByTimeAsync(0);

test('what was learned before the device has answered joins what it holds', async () => {
  stored.set(KEY, record([[1, null, '5'], [2, null, '6'], [3, '1e3', null], [4, null]])); // prettier-ignore
  const store = await start();
  store.forgetPnlDayBoundary(WALLET, 1);
  store.rememberPnlDayBoundary(` ${WALLET.replace('a', 'A')} `, day(2, '7'));
  await store.hydratePnlDayBoundaries();
  expect(store.pnlDayBoundariesOf(WALLET)).toEqual([day(2, '7')]);
  await settle();
  expect(stored.get(KEY)).toBe(record([[2, null, '7']]));
});

test('a device that cannot be read loses nothing to the next save', async () => {
  stored.set(KEY, record([[1, null, '5']]));
  get.mockRejectedValueOnce(new Error('busy'));
  const store = await start();
  await store.hydratePnlDayBoundaries();

  get.mockRejectedValueOnce(new Error('busy'));
  store.rememberPnlDayBoundary(WALLET, day(2));
  await settle();
  expect(stored.get(KEY)).toBe(record([[1, null, '5']]));

  store.rememberPnlDayBoundary(WALLET, day(3));
  await settle();
  expect(stored.get(KEY)).toBe(record([[1, null, '5'], [2, null, '1'], [3, null, '1']])); // prettier-ignore
});

test('a wallet keeps its last 400 days', async () => {
  const store = await start();
  for (let each = 1; each <= 401; each += 1) store.rememberPnlDayBoundary(WALLET, day(each));
  const kept = store.pnlDayBoundariesOf(WALLET);
  expect([kept.length, kept[0]!.dayStartMs]).toEqual([400, 2]);
});
