import { afterEach, beforeEach, expect, test } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { persistReplacedOrder, type ReplacedOrder } from './replacedOrders';
import { watchReplacedOrders, type ReplacedOrderRoad } from './watchReplacedOrders';

const ANN = `0x${'Aa'.repeat(20)}`;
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
let pendingUntil: number;
let placedFrom: number;
let goneFrom: number;
let left: string;
const after = () => now - order.at;
const road: ReplacedOrderRoad = {
  now: () => now,
  wait: async (ms) => void (now += ms),
  isPending: async () => after() < pendingUntil,
  isPlaced: async () => after() >= placedFrom,
  rests: async () => after() < goneFrom,
  readLeft: async () => left,
};

beforeEach(async () => {
  device = fakeDevice();
  now = order.at + 2000;
  [pendingUntil, placedFrom, goneFrom, left] = [0, Infinity, 0, '4.0'];
});
afterEach(dismissAllDialogs);

const told = () => dialogStore.getState().open.map(({ message }) => message);
const LOST = /^Your order for 4 ETH at 3900 was cancelled to be changed/;

test('the app ended before the new order: the next start tells it, until it is read', async () => {
  await persistReplacedOrder(order);
  for (const start of ['the first', 'one after a sign-out']) {
    const watching = watchReplacedOrders(ANN.toLowerCase(), road);
    await expect.poll(told, { message: start }).toEqual([expect.stringMatching(LOST)]);
    if (start === 'the first') {
      advanceIntentSession();
      dismissAllDialogs();
    } else answerDialog(dialogStore.getState().open[0]!.id, 'ok');
    await watching;
  }
  expect(device.size).toBe(0);
});

const seen = { ...order.seen, stops: [{}] };

test.each<[string, Partial<ReplacedOrder>, () => void, RegExp[]]>([
  ['the new one is found', { newCloid: NEW }, () => (placedFrom = 0), []],
  [
    'the new one is asked about, and placed',
    { newCloid: NEW },
    () => (pendingUntil = placedFrom = 90_000),
    [],
  ],
  [
    'the new one is asked about, and expires',
    { newCloid: NEW },
    () => (pendingUntil = 90_000),
    [LOST],
  ],
  ['the old one rests on', {}, () => (goneFrom = Infinity), []],
  ['the cancel comes late', {}, () => (goneFrom = 30_000), [LOST]],
  ['the old one was filled', {}, () => (left = '0.0'), []],
  [
    'a part had filled, and its stops went',
    { newCloid: NEW, seen },
    () => ([placedFrom, left] = [0, '3']),
    [/^1 ETH of the cancelled order had filled/],
  ],
])('%s', async (_, more, happen, texts) => {
  await persistReplacedOrder({ ...order, ...more });
  happen();
  const watching = watchReplacedOrders(ANN, road);
  if (texts.length > 0) {
    await expect.poll(told).toEqual(texts.map((text) => expect.stringMatching(text)));
    answerDialog(dialogStore.getState().open[0]!.id, 'ok');
  }
  await watching;
  expect(told()).toEqual([]);
  expect(device.size).toBe(0);
});
