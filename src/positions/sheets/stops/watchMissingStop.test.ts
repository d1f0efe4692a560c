import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { persistMissingStops, type MissingStop } from '@/execution/missingStops/missingStops';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { HOUR_MS } from '@/lib/durations';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import type { UserFill } from '@/venue/history/fills';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { watchMissingStop, watchStopsLeftOpen, type MissingStopRoad } from './watchMissingStop';

const ANN = `0x${'Aa'.repeat(20)}`;
const stop: MissingStop = {
  user: ANN,
  symbol: 'SOL',
  side: 'long',
  kind: 'sl',
  triggerPx: '180.0',
  at: 1_000_000,
};
const trigger = (orderType: string, triggerPx = '170.0', timestamp = 0) =>
  ({ orderType, triggerPx, timestamp, reduceOnly: true }) as TriggerOrderRow;

const readTriggers = vi.fn<MissingStopRoad['readTriggers']>();
const readSize = vi.fn<MissingStopRoad['readSize']>();
const readTrades = vi.fn<MissingStopRoad['readTrades']>();
let device: Map<string, string>;
let now: number;
const road: MissingStopRoad = {
  now: () => now,
  wait: async (ms) => void (now += ms),
  readTriggers,
  readSize,
  readTrades,
};

beforeEach(async () => {
  vi.resetAllMocks();
  device = fakeDevice();
  now = stop.at + 60_000;
  readTriggers.mockResolvedValue([trigger('Take Profit Market')]);
  readSize.mockResolvedValue(2);
  await persistMissingStops([stop]);
});
afterEach(dismissAllDialogs);

const told = () => dialogStore.getState().open.map(({ message }) => message);
const LOST = 'Your SOL position is without its Stop Loss at 180.';

test('the app ended before the new stop was set: the next start tells it, until it is read', async () => {
  for (const start of ['the first', 'one after a sign-out']) {
    const watching = watchStopsLeftOpen(ANN.toLowerCase(), road);
    await expect.poll(told, { message: start }).toEqual([expect.stringContaining(LOST)]);
    if (start === 'the first') {
      advanceIntentSession();
      dismissAllDialogs();
    } else answerDialog(dialogStore.getState().open[0]!.id, 'ok');
    await watching;
  }
  expect(device.size).toBe(0);
  await watchStopsLeftOpen(ANN, road);
  expect(told()).toEqual([]);
});

test.each([
  [
    'another stop has taken its place',
    () => readTriggers.mockResolvedValue([trigger('Stop Market')]),
  ],
  ['the position is gone', () => readSize.mockResolvedValue(0)],
  ['the position has been turned', () => readSize.mockResolvedValue(-2)],
])('nothing is told when %s', async (_, happen) => {
  happen();
  await watchStopsLeftOpen(ANN, road);
  expect(told()).toEqual([]);
  expect(device.size).toBe(0);
});

test('a new stop that is still on its way gets its time, and a silent venue is asked again', async () => {
  now = stop.at + 1_000;
  readTriggers
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValueOnce([])
    .mockResolvedValueOnce([trigger('Stop Market')]);
  await watchStopsLeftOpen(ANN, road);
  expect(readTriggers).toHaveBeenCalledTimes(3);
  expect(told()).toEqual([]);
});

test.each([
  ['comes late', [trigger('Stop Market', '180.0')], [LOST]],
  ['never came', null, []],
])('the old stop stood when its user read so, and its cancel %s', async (_, listedOnce, texts) => {
  now = stop.at + 1_000;
  if (listedOnce) readTriggers.mockResolvedValueOnce(listedOnce).mockResolvedValue([]);
  else readTriggers.mockResolvedValue([trigger('Stop Market', '180.0')]);
  const watching = watchStopsLeftOpen(ANN, road);
  await expect.poll(() => readTriggers.mock.calls.length).toBeGreaterThan(listedOnce ? 2 : 4);
  await expect.poll(told).toEqual(texts.map((text) => expect.stringContaining(text)));
  dialogStore.getState().open.forEach(({ id }) => answerDialog(id, 'ok'));
  await watching;
  expect(device.size).toBe(0);
});

test('a stop still waits for its order, which was to be cancelled: nobody is warned', async () => {
  now = stop.at + 1_000;
  const waiting = { ...trigger('Stop Market', '180.0'), pendingParentOid: 7 };
  readTriggers.mockResolvedValue([waiting]);
  await persistMissingStops([{ ...stop, parentOid: 7 }]);
  await watchStopsLeftOpen(ANN, road);
  expect(told()).toEqual([]);
  expect(now).toBeGreaterThanOrEqual(stop.at + 60_000); // a cancel may come late
  expect(device.size).toBe(0);
});

test.each([
  ['without another', [], ['Your SOL position is still open, without its Stop Loss at 180.']],
  [
    'beside one for another part',
    [trigger('Stop Market')],
    ['Your SOL position is still open, without its Stop Loss at 180.'],
  ],
  ['and another was set since', [trigger('Stop Market', '170.0', stop.at + 1)], []],
  ['and was set again since', [trigger('Stop Market', '180.0', stop.at + 1)], []],
])('a stop has fired in vain, %s: its user hears of it at once', async (_, triggers, texts) => {
  device.clear(); // it was full
  now = stop.at + 1_000;
  readTriggers.mockResolvedValue(triggers);
  const watching = watchMissingStop({ ...stop, hasFired: true }, road);
  await expect.poll(told).toEqual(texts.map((text) => expect.stringContaining(text)));
  dialogStore.getState().open.forEach(({ id }) => answerDialog(id, 'ok'));
  await watching;
  expect(now).toBeLessThan(stop.at + 2_000);
});

test.each([
  ['is still open', [{ coin: 'BTC', startPosition: 1, side: 'A', sz: 1 }], [LOST]],
  ['came of a short that its order has turned', [{ startPosition: -3, side: 'B', sz: 1 }], [LOST]],
  ['was closed since, and another opened', [{ startPosition: 3, side: 'A', sz: 3 }], []],
  ['was turned since, and back', [{ startPosition: 3, side: 'A', sz: 5 }], []],
])('the app was away for hours, and the position %s', async (_, trades, texts) => {
  now = stop.at + 5 * HOUR_MS;
  readTrades
    .mockRejectedValueOnce(new Error('429'))
    .mockResolvedValue(trades.map((trade) => ({ coin: 'SOL', ...trade }) as UserFill));
  const watching = watchStopsLeftOpen(ANN, road);
  await expect.poll(() => readTrades.mock.calls.length).toBe(2);
  await expect.poll(told).toEqual(texts.map((text) => expect.stringContaining(text)));
  dialogStore.getState().open.forEach(({ id }) => answerDialog(id, 'ok'));
  await watching;
  expect(device.size).toBe(0);
});

test('two stops of a position that fire in vain in one moment are both told', async () => {
  readTriggers.mockResolvedValue([]);
  const fired = { ...stop, hasFired: true } as const;
  const watching = ['180.0', '175.0'].map((triggerPx) =>
    watchMissingStop({ ...fired, triggerPx }, road),
  );
  await expect.poll(told).toEqual([expect.stringMatching(/ at 180\.[^]* at 175\./)]);
  answerDialog(dialogStore.getState().open[0]!.id, 'ok');
  await Promise.all(watching);
});

test('a venue that does not answer is asked less and less often', async () => {
  for (let fails = 0; fails < 10; fails++) readTriggers.mockRejectedValueOnce(new Error('429'));
  readSize.mockResolvedValue(0);
  const startedAt = now;
  await watchMissingStop({ ...stop, hasFired: true }, road);
  expect(now - startedAt).toBeGreaterThan(5 * 60_000);
});

test('an order that went with both of its stops is told of in one dialog', async () => {
  readTriggers.mockResolvedValue([]);
  await persistMissingStops([{ ...stop, kind: 'tp', triggerPx: '220.0' }]);
  const watching = watchStopsLeftOpen(ANN, road);
  const both = /Stop Loss at 180\.[^]*Take Profit at 220\./;
  await expect.poll(told).toEqual([expect.stringMatching(both)]);
  answerDialog(dialogStore.getState().open[0]!.id, 'ok');
  await watching;
  expect(device.size).toBe(0);
});
