import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import type { OrderEnd } from '@/execution/outcome/orderEnd';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { DAY_MS } from '@/lib/durations';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { persistReplacedOrder, type ReplacedOrder } from './replacedOrders';
import { watchReplacedOrders, type ReplacedOrderRoad } from './watchReplacedOrders';

const ANN = `0x${'Aa'.repeat(20)}`;
const BOB = `0x${'Bb'.repeat(20)}`;
const NEW = `0x${'12'.repeat(16)}`;
const order: ReplacedOrder = {
  user: ANN,
  symbol: 'ETH',
  seen: { oid: 7, cloid: null, limitPx: '3900.0', origSz: '4', stops: [] },
  at: 1_000_000,
};

let device: Map<string, string>;
let now: number;
/** When each of these is so, in milliseconds after the change began. */
let openUntil: number;
let placedFrom: number;
let goneFrom: number;
let end: OrderEnd & { at: number };
let isCancelledHere: boolean;
const after = () => now - order.at;
const road: ReplacedOrderRoad = {
  now: () => now,
  wait: async (ms) => void (now += ms),
  isPlaced: async () => after() >= placedFrom || (after() < openUntil ? null : false),
  rests: async () => after() < goneFrom,
  readEnd: async () => end,
  isCancelledHere: () => isCancelledHere,
};

beforeEach(async () => {
  device = fakeDevice();
  now = order.at + 2000;
  [openUntil, placedFrom, goneFrom, isCancelledHere] = [0, Infinity, 0, false];
  end = { status: 'canceled', left: '4.0', at: order.at + 100 };
});
afterEach(dismissAllDialogs);

/** The app ends, and starts anew. */
async function leaveOpen(more: Partial<ReplacedOrder> = {}) {
  await persistReplacedOrder({ ...order, ...more });
  advanceIntentSession();
}
const told = () => dialogStore.getState().open.map(({ message }) => message);
const readIt = () => answerDialog(dialogStore.getState().open[0]!.id, 'ok');
const LOST = /^Your order for 4 ETH at 3900 was cancelled to be changed/;

test('the app ended before the new order: the next start tells it, until it is read', async () => {
  await leaveOpen();
  for (const start of ['the first', 'one after a sign-out']) {
    const watching = watchReplacedOrders(ANN.toLowerCase(), road);
    await expect.poll(told, { message: start }).toEqual([expect.stringMatching(LOST)]);
    await watchReplacedOrders(ANN, road); // the screens were built anew
    expect(told()).toHaveLength(1);
    if (start === 'the first') {
      advanceIntentSession();
      dismissAllDialogs();
      await watchReplacedOrders(BOB, road);
      expect(told()).toEqual([]);
    } else readIt();
    await watching;
  }
  expect(device.size).toBe(0);
});

test('what is being changed now, or is changed anew meanwhile, is left to that change', async () => {
  await persistReplacedOrder(order);
  await watchReplacedOrders(ANN, road);
  advanceIntentSession();
  const readEnd = async () => {
    await persistReplacedOrder({ ...order, at: now });
    return end;
  };
  await watchReplacedOrders(ANN, { ...road, readEnd });
  expect(told()).toEqual([]);
  expect(device.size).toBe(1);
});

test('whoever signs in while the device answers reads nothing of it', async () => {
  await leaveOpen();
  const readEnd = async () => {
    vi.mocked(keyValueStore.get).mockImplementationOnce(async (key) => {
      advanceIntentSession();
      return device.get(key) ?? null;
    });
    return end;
  };
  await watchReplacedOrders(ANN, { ...road, readEnd });
  expect(told()).toEqual([]);
  expect(device.size).toBe(1);
});

test('while the venue cannot tell, it is asked ever less often', async () => {
  await leaveOpen();
  let asked = 0;
  const readEnd = async () => {
    asked += 1;
    if (after() < DAY_MS) throw new Error('unverified');
    return { ...end, status: 'filled' };
  };
  await watchReplacedOrders(ANN, { ...road, readEnd });
  expect(asked).toBeLessThan(200);
});

const seen = { ...order.seen, stops: [{}] };

test.each<[string, Partial<ReplacedOrder>, () => void, RegExp[]]>([
  ['the new one is found', { newCloid: NEW }, () => (placedFrom = 0), []],
  ['the new one comes late', { newCloid: NEW }, () => (openUntil = placedFrom = 90_000), []],
  ['the new one expires', { newCloid: NEW }, () => (openUntil = 90_000), [LOST]],
  ['the old one rests on', {}, () => (goneFrom = Infinity), []],
  ['the cancel comes late', {}, () => (goneFrom = 30_000), [LOST]],
  [
    'its user cancels it after the start',
    {},
    () => ([goneFrom, isCancelledHere] = [30_000, true]),
    [],
  ],
  ['it was cancelled elsewhere, hours later', {}, () => (end.at += 3_600_000), []],
  ['the old one was filled', {}, () => Object.assign(end, { status: 'filled', left: '0.0' }), []],
  ['the venue ended it', {}, () => (end.status = 'reduceOnlyCanceled'), []],
  [
    'a part had filled, and its stops went',
    { newCloid: NEW, seen },
    () => ([placedFrom, end.left] = [0, '3']),
    [/^1 ETH of the cancelled order had filled/],
  ],
])('%s', async (_, more, happen, texts) => {
  await leaveOpen(more);
  happen();
  const watching = watchReplacedOrders(ANN, road);
  if (texts.length > 0) {
    await expect.poll(told).toEqual(texts.map((text) => expect.stringMatching(text)));
    readIt();
  }
  await watching;
  expect(told()).toEqual([]);
  expect(device.size).toBe(0);
});
