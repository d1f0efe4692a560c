import { beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { readMissingStops, type MissingStop } from '@/execution/missingStops/missingStops';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { keyValueStore } from '@/platform/keyValueStore';
import type { HistoricalOrder } from '@/venue/history/historicalOrders';
import { unfilledInNews } from './unfilledStops';
import { watchUnfilledStops } from './watchUnfilledStops';

const ANN = `0x${'Aa'.repeat(20)}`;
const NO_LIQUIDITY = 'marketOrderNoLiquidityRejected';

const update = (oid: number, status: string, sz = '0.3') => ({
  order: { oid, sz, origSz: '0.3' },
  status,
});
const ended = (oid: number, status: string, orderType = 'Stop Market'): HistoricalOrder => ({
  order: {
    oid,
    coin: 'BTC',
    side: 'A',
    orderType,
    reduceOnly: true,
    triggerPx: '94000',
    limitPx: '84600',
    sz: '0.3',
    origSz: '0.3',
    timestamp: 1,
  },
  status,
  statusTimestamp: 2_000,
});

const readHistory = vi.fn<(user: string) => Promise<HistoricalOrder[]>>();
const watch = vi.fn<(stop: MissingStop) => Promise<void>>();
const wait = vi.fn<(ms: number) => Promise<void>>();
const road = { wait, readHistory, watch };

beforeEach(() => {
  vi.resetAllMocks();
  fakeDevice();
});

const stop = {
  user: ANN,
  symbol: 'BTC',
  side: 'long',
  kind: 'sl',
  triggerPx: '94000',
  at: 2_000,
  hasFired: true,
};

test.each([
  ['found nobody', NO_LIQUIDITY],
  ['found nobody, by its other name', 'iocCancelRejected'],
  ['was taken in part', 'canceled'],
])('a stop that %s is kept on the device and told, once', async (_, status) => {
  readHistory
    .mockRejectedValueOnce(new Error('502'))
    .mockResolvedValueOnce([ended(7, 'triggered')])
    .mockResolvedValue([ended(7, status), ended(7, 'triggered')]);
  const stops = watchUnfilledStops(ANN, road);
  stops.hear([update(7, 'triggered')]);
  stops.hear([update(7, status)]);
  await expect.poll(() => watch.mock.calls).toEqual([[stop]]);
  expect(await readMissingStops(ANN)).toEqual([stop]);

  // After a restart its notification still stands in the list.
  readHistory.mockClear();
  watchUnfilledStops(ANN, road).lookAt([7]);
  await new Promise(setImmediate);
  expect(readHistory).not.toHaveBeenCalled();
});

test('whoever signs out while their stop is written down is told at their next start', async () => {
  readHistory.mockResolvedValue([ended(7, NO_LIQUIDITY)]);
  const write = vi.mocked(keyValueStore.set).getMockImplementation()!;
  vi.mocked(keyValueStore.set).mockImplementationOnce(async (key, text) => {
    await write(key, text);
    advanceIntentSession();
  });
  watchUnfilledStops(ANN, road).lookAt([7]);
  await expect.poll(() => readMissingStops(ANN)).toEqual([stop]);
  await new Promise(setImmediate);
  expect(watch).not.toHaveBeenCalled();
});

test('a stop that fires while the venue is asked about others is looked for as often as they were', async () => {
  const stops = watchUnfilledStops(ANN, road);
  const fire = (oid: number) => stops.hear([update(oid, 'triggered'), update(oid, NO_LIQUIDITY)]);
  let reads = 0;
  readHistory.mockImplementation(async () => {
    reads += 1;
    if (reads === 3) fire(8);
    return reads < 5 ? [] : [ended(8, NO_LIQUIDITY)];
  });
  fire(7);
  await expect.poll(() => watch.mock.calls).toEqual([[stop]]);
  expect(reads).toBe(5);
});

test('a venue that does not answer is asked less and less often', async () => {
  readHistory.mockResolvedValue([ended(7, NO_LIQUIDITY)]);
  for (let fails = 0; fails < 20; fails++) readHistory.mockRejectedValueOnce(new Error('429'));
  watchUnfilledStops(ANN, road).lookAt([7]);
  await expect.poll(() => watch.mock.calls).toEqual([[stop]]);
  const waitedMs = wait.mock.calls.map(([ms]) => ms);
  expect(waitedMs[1]).toBeLessThan(5_000);
  expect(waitedMs.at(-1)).toBeGreaterThan(20_000);
});

test.each([
  ['filled', [update(7, 'triggered'), update(7, 'filled', '0.0')]],
  ['came after its position had gone', [update(7, 'triggered'), update(7, 'reduceOnlyCanceled')]],
  ['was an order at the market', [update(7, 'iocCancelRejected')]],
  ['was cancelled by its user when a part had filled', [update(7, 'canceled', '0.1')]],
  ['was cancelled whole by the venue', [update(7, 'marginCanceled')]],
])('the venue is not asked about one that %s', async (_, updates) => {
  const stops = watchUnfilledStops(ANN, road);
  stops.hear(updates);
  if (updates[0]?.status === 'iocCancelRejected') stops.lookAt([7]); // its notification comes later
  await new Promise(setImmediate);
  expect(readHistory).not.toHaveBeenCalled();
});

test('a stop is told of also when nobody has heard that its price was reached', async () => {
  readHistory.mockResolvedValue([ended(7, NO_LIQUIDITY)]);
  watchUnfilledStops(ANN, road).hear([update(7, NO_LIQUIDITY)]);
  await expect.poll(() => watch.mock.calls).toEqual([[stop]]);
});

test('the venue cancels an order that has filled in part: of its stops the user hears', async () => {
  const { order, ...end } = ended(8, 'canceled');
  const entry = { ...order, oid: 7, side: 'B', orderType: 'Limit', reduceOnly: false } as const;
  readHistory.mockResolvedValue([
    { order, ...end },
    // Of another order, and taken away by its user later.
    { ...end, order: { ...order, oid: 4, timestamp: 2 } },
    { ...end, order: { ...order, oid: 5 }, statusTimestamp: 60_000 },
    { ...end, order: { ...entry, sz: '0.1' }, status: 'marginCanceled' },
  ]);
  watchUnfilledStops(ANN, road).hear([update(7, 'marginCanceled', '0.1')]);
  const { hasFired: _, ...waiting } = stop;
  await expect.poll(() => watch.mock.calls).toEqual([[waiting]]);
});

test('a stop with a limit that its user cancelled is no news', async () => {
  readHistory.mockResolvedValue([ended(7, 'canceled', 'Stop Limit')]);
  const stops = watchUnfilledStops(ANN, road);
  stops.hear([update(7, 'triggered'), update(7, 'canceled')]);
  await expect.poll(() => readHistory.mock.calls.length).toBe(1);
  await new Promise(setImmediate);
  expect(watch).not.toHaveBeenCalled();
});

test('notifications tell of stops that ended while the app was away', () => {
  const now = Date.parse('2030-01-10T00:00:00Z');
  const row = (oid: number, type: string, data: object, createdAt = '2030-01-09T00:00:00Z') =>
    ({ type, createdAt, data: { oid, ...data } }) as Parameters<typeof unfilledInNews>[0][number];
  const rows = [
    row(1, 'trade.canceled', { status: NO_LIQUIDITY }),
    row(2, 'trade.canceled', { status: 'iocCancelRejected' }),
    row(3, 'trade.sl_triggered', { unfilledSz: '0.2' }),
    row(4, 'trade.sl_triggered', {}),
    row(5, 'trade.canceled', { status: 'canceled' }),
    row(6, 'trade.canceled', { status: 'iocCancelRejected', assetClass: 'spot' }),
    row(7, 'trade.canceled', { status: NO_LIQUIDITY }, '2029-12-01T00:00:00Z'),
    row(8, 'trade.filled', { unfilledSz: '0.2' }),
    row(9, 'trade.filled', { unfilledSz: 0 }),
  ];
  expect(unfilledInNews(rows, now)).toEqual([1, 2, 3, 8]);
});
