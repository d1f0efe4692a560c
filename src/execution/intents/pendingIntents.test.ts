import { beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, orderIntent } from '../testing/fakeOrder';
import { clearDurableOrderIntent, persistDurableOrderIntent } from './intentRecords';
import {
  clearAllPendingIntents,
  getPendingIntent,
  hasCorruptIntentRecord,
  hydratePendingIntents,
  listPendingIntents,
  setPendingIntent,
  subscribePendingIntents,
} from './pendingIntents';

const KEY = `vorlo.pendingIntent.v1.${ANN.toLowerCase()}.order.`;
const intent = orderIntent();
const signedIn = () => {};
let device: Map<string, string>;

beforeEach(() => {
  device = fakeDevice();
  clearAllPendingIntents();
});

const stored = (change: object = {}) =>
  JSON.stringify({ ...JSON.parse(device.get(`${KEY}order-ticket`)!), ...change });

test('what is written before a post is there after a restart, byte by byte', async () => {
  await persistDurableOrderIntent(intent, signedIn);
  await hydratePendingIntents(ANN.toLowerCase());
  expect(listPendingIntents()).toEqual([{ ...intent, restored: true }]);
  // The order of the keys is part of the signature.
  expect(JSON.stringify(listPendingIntents()[0]!.signed!.action)).toBe(
    JSON.stringify(intent.signed!.action),
  );
  await clearDurableOrderIntent(intent);
  expect(device.size).toBe(0);
});

test('a device that cannot write stops the order, and keeps no trace of it', async () => {
  vi.mocked(keyValueStore.set).mockImplementationOnce(async (key, text) => {
    device.set(key, text.slice(0, 10));
    throw new Error('disk full');
  });
  await expect(persistDurableOrderIntent(intent, signedIn)).rejects.toThrow(
    "Couldn't secure this request on device storage — nothing was submitted. Please try again.",
  );
  expect(device.size).toBe(0);
});

test('an order whose owner leaves while it is written is never posted, now or later', async () => {
  const leaves = vi.fn().mockImplementationOnce(() => {});
  leaves.mockImplementation(() => {
    throw new Error('signed out');
  });
  await expect(persistDurableOrderIntent(intent, leaves)).rejects.toThrow('signed out');
  expect(device.size).toBe(0);
});

test.each<[string, () => string]>([
  ['no JSON', () => '{"v":2,'],
  ['another surface', () => stored({ surface: 'close:BTC' })],
  ['another user', () => stored({ user: '0xbb' })],
  ['no order id', () => stored({ cloid: '' })],
  ['no nonce', () => stored({ nonce: '5' })],
  ['half a signature', () => stored({ signature: { r: '0x1' } })],
])('a record with %s locks its surface and stays', async (_, damaged) => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  await persistDurableOrderIntent(intent, signedIn);
  device.set(`${KEY}order-ticket`, damaged());
  await hydratePendingIntents(ANN);
  expect(listPendingIntents()).toEqual([]);
  expect(hasCorruptIntentRecord('order-ticket')).toBe(true);
  expect(hasCorruptIntentRecord('close:BTC')).toBe(false);
  expect(device.size).toBe(1);
  expect(error).toHaveBeenCalledWith(expect.stringContaining('"order-ticket" locked'));
});

test('everybody waits for one loading, and a failed one is tried again', async () => {
  await persistDurableOrderIntent(intent, signedIn);
  vi.mocked(keyValueStore.keys).mockRejectedValueOnce(new Error('locked'));
  await expect(hydratePendingIntents(ANN)).rejects.toThrow('locked');

  vi.mocked(keyValueStore.keys).mockClear();
  const first = hydratePendingIntents(ANN);
  await hydratePendingIntents(ANN.toLowerCase());
  expect(getPendingIntent('order-ticket')).toBeDefined();
  await first;
  expect(keyValueStore.keys).toHaveBeenCalledTimes(1);
});

test('what this run knows is newer than what was stored', async () => {
  await persistDurableOrderIntent(intent, signedIn);
  const known = { ...intent, absenceAnchorAt: 5 };
  setPendingIntent(known);
  await hydratePendingIntents(ANN);
  expect(getPendingIntent('order-ticket')).toBe(known);
});

test('nothing of one user is left for the next, and all of it is back when they return', async () => {
  await persistDurableOrderIntent(intent, signedIn);
  const tooLate = hydratePendingIntents(ANN);
  advanceIntentSession();
  clearAllPendingIntents();
  await tooLate;
  expect(listPendingIntents()).toEqual([]);

  const heard = vi.fn();
  const stop = subscribePendingIntents(heard);
  await hydratePendingIntents(ANN);
  expect(listPendingIntents()).toHaveLength(1);
  clearAllPendingIntents();
  expect(heard).toHaveBeenCalledTimes(2);
  expect(listPendingIntents()).toEqual([]);
  stop();
});

test.each([
  ['no end', { expiresAfter: undefined }, null],
  ['an end once missing', { everUnbounded: true }, null],
  ['a later end', { maxExpiresAfter: 1_790_000_200_000 }, 1_790_000_200_000],
])('a record with %s is judged by it', async (_, change, expiresAt) => {
  await persistDurableOrderIntent(intent, signedIn);
  device.set(`${KEY}order-ticket`, stored(change));
  await hydratePendingIntents(ANN);
  expect(getPendingIntent('order-ticket')).toMatchObject({ expiresAt });
});
