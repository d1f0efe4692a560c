import { beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { TPSL_UNCONFIRMED_WARNING } from '../outcome/orderResult';
import { VenueTimeoutError } from '../posting/venueErrors';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, CLOID, orderIntent } from '../testing/fakeOrder';
import { writeOrderIntent } from './intentRecords';
import type { DurableOrderIntent } from './orderIntent';
import {
  clearAllPendingIntents,
  getPendingIntent,
  hydratePendingIntents,
  setPendingIntent,
} from './pendingIntents';
import { resolvePendingIntent } from './resolvePendingIntent';

const SIGNED_AT = 1_790_000_000_000;
const SURFACE = 'order-ticket';
const intent = orderIntent(SIGNED_AT);
const withStops = orderIntent(SIGNED_AT, {
  tpsl: { tp: { triggerPx: '120', limitPx: '110' }, sl: { triggerPx: '80', limitPx: '70' } },
});
const conditional = orderIntent(SIGNED_AT, {
  trigger: { isMarket: true, triggerPx: '120', tpsl: 'sl' },
});

const UNKNOWN = { status: 'unknownOid' };
const known = (status: string) => ({
  status: 'order',
  order: { status, order: { oid: 7, cloid: CLOID, origSz: '2', sz: '0' } },
});
const answered = (status: unknown) => ({
  status: 'ok',
  response: { type: 'order', data: { statuses: [status] } },
});
const EXPIRED = { status: 'err', response: 'Request expired' };
const UNVERIFIED = { name: 'OrderUnverifiedError' };

const post = vi.fn();
const ask = vi.fn();
const road = { store: keyValueStore, post, ask, wait: async () => {} } as never;
let device: Map<string, string>;

/** The venue's answer to every question, and its clock; null when the answer had no date. */
const venueSays = (answer: unknown, secondsAfterSigning: number | null = 5) => {
  const serverMs = SIGNED_AT + (secondsAfterSigning ?? 0) * 1000;
  const isDated = secondsAfterSigning !== null;
  ask.mockResolvedValue({
    answer,
    clockSample: isDated ? { serverMs, deviceAtMs: serverMs } : null,
    observedAtMs: isDated ? serverMs : null,
  });
};

async function leaveOpen(open: DurableOrderIntent) {
  await writeOrderIntent(open);
  setPendingIntent(open);
}

const intentRecords = () => [...device.keys()].filter((key) => key.includes('pendingIntent'));
const bookings = () => [...device.keys()].filter((key) => key.includes('orderRecord'));

const signOut = () => {
  advanceIntentSession();
  clearAllPendingIntents();
};

beforeEach(() => {
  device = fakeDevice();
  clearAllPendingIntents();
  post.mockReset();
  ask.mockReset();
});

test('an order that the venue knows is settled, and its booking secured', async () => {
  await leaveOpen(withStops);
  venueSays(known('filled'));
  expect(await resolvePendingIntent(SURFACE, { road })).toEqual({
    intent: withStops,
    result: {
      status: 'filled',
      oid: 7,
      avgPx: '',
      totalSz: '2',
      warning: TPSL_UNCONFIRMED_WARNING,
    },
  });
  expect(post).not.toHaveBeenCalled();
  expect(getPendingIntent(SURFACE)).toBeUndefined();
  expect(intentRecords()).toEqual([]);
  expect(bookings()).toHaveLength(1);
  expect(await resolvePendingIntent(SURFACE, { road })).toBeNull();
});

const LAPSED = { status: 'error', venueStatus: 'canceled' };

test.each<[string, string, unknown[][], object]>([
  ['over, once the venue lists it no more', '2', [[], []], LAPSED],
  ['open while it is listed', '2', [[{ oid: 6, children: [{ oid: 7 }] }]], { status: 'resting' }],
  ['open where its list lags behind', '2', [[], [{ oid: 7 }]], { status: 'resting' }],
  ['filled when nothing is left of it', '0.0', [], { status: 'filled', totalSz: '2' }],
])('under a word that nobody knows an order is %s', async (_, sz, lists, result) => {
  await leaveOpen(intent);
  const order = { oid: 7, cloid: CLOID, coin: 'BTC', origSz: '2', sz };
  const status = { status: 'order', order: { status: 'lapsed', order } };
  ask.mockImplementation(async ({ type }) => ({
    answer: type === 'orderStatus' ? status : lists.shift(),
    clockSample: null,
    observedAtMs: null,
  }));
  expect(await resolvePendingIntent(SURFACE, { road })).toMatchObject({ result });
  expect(getPendingIntent(SURFACE)).toBeUndefined();
});

test('an order that never arrived goes out with its old bytes', async () => {
  await leaveOpen(intent);
  venueSays(UNKNOWN);
  post.mockResolvedValue(answered({ resting: { oid: 7 } }));
  const resign = vi.fn();
  expect(await resolvePendingIntent(SURFACE, { road, resign })).toMatchObject({
    result: { status: 'resting' },
  });
  const { action, nonce, signature, expiresAfter } = intent.signed!;
  expect(post.mock.calls).toEqual([[action, nonce, signature, expiresAfter]]);
  expect(resign).not.toHaveBeenCalled();
});

test.each([
  // Expired after 90 seconds, and after 100 by any clock; the venue's records may lag by 30 more.
  ['an order', 131, {}],
  // A second one cannot sell more than there is.
  ['a close before that of the whole position', 101, { isNextHarmless: true }],
])('%s that stays missing is given up after %i seconds, by one look', async (_, end, next) => {
  await leaveOpen(intent);
  post.mockResolvedValue({ status: 'err', response: 'Invalid nonce' });
  // Undated answers prove nothing.
  for (const seconds of [5, 100, null, end - 1]) {
    venueSays(UNKNOWN, seconds);
    await expect(resolvePendingIntent(SURFACE, { road, ...next })).rejects.toMatchObject(
      UNVERIFIED,
    );
  }
  venueSays(UNKNOWN, end);
  ask.mockClear();
  post.mockClear();
  expect(await resolvePendingIntent(SURFACE, { road, ...next })).toMatchObject({
    result: { status: 'error', message: 'it expired' },
  });
  expect(ask).toHaveBeenCalledTimes(1);
  expect(post).not.toHaveBeenCalled();
  expect(intentRecords()).toEqual([]);
});

test('an order that a phone with a wrong date signed does not wait for that day', async () => {
  await leaveOpen(intent);
  post.mockResolvedValue({ status: 'err', response: 'Invalid nonce' });
  venueSays(UNKNOWN, -2 * 86_400);
  expect(await resolvePendingIntent(SURFACE, { road })).toMatchObject({
    result: { status: 'error' },
  });
  expect(intentRecords()).toEqual([]);
});

test('an order without an end is never given up', async () => {
  await leaveOpen({ ...intent, expiresAt: null });
  post.mockResolvedValue(EXPIRED);
  for (const seconds of [1000, 100_000]) {
    venueSays(UNKNOWN, seconds);
    await expect(resolvePendingIntent(SURFACE, { road })).rejects.toMatchObject(UNVERIFIED);
  }
});

test('the refusal of a repeated order does not hide that the first one was carried out', async () => {
  await leaveOpen(intent);
  venueSays(UNKNOWN);
  post.mockImplementation(async () => {
    venueSays(known('filled'));
    return answered({ error: 'Insufficient margin' });
  });
  expect(await resolvePendingIntent(SURFACE, { road })).toMatchObject({
    result: { status: 'filled' },
  });
});

test('a conditional order is also looked for among the open ones', async () => {
  await leaveOpen(conditional);
  const row = {
    oid: 7,
    coin: 'BTC',
    side: 'B',
    limitPx: '100',
    sz: '2',
    origSz: '2',
    triggerPx: '120',
    timestamp: SIGNED_AT,
    orderType: 'Stop Market',
    triggerCondition: 'Price above 120',
    reduceOnly: false,
    isTrigger: true,
    isPositionTpsl: false,
    cloid: CLOID,
  };
  ask.mockImplementation(async ({ type }) => ({
    answer: type === 'orderStatus' ? UNKNOWN : [{ ...row, cloid: null, oid: 6, children: [row] }],
    clockSample: null,
    observedAtMs: null,
  }));
  expect(await resolvePendingIntent(SURFACE, { road })).toMatchObject({
    result: { status: 'resting', armed: true, oid: 7 },
  });
  expect(post).not.toHaveBeenCalled();
});

const unsigned = { ...intent, signed: undefined };
const newBytes = {
  ...intent.signed!,
  nonce: SIGNED_AT + 60_000,
  expiresAfter: SIGNED_AT + 150_000,
};

test('an old record is signed anew, and the new bytes are on the device before they are sent', async () => {
  await leaveOpen(unsigned);
  venueSays(UNKNOWN);
  post.mockImplementation(async () => {
    expect(device.get(intentRecords()[0]!)).toContain(String(newBytes.nonce));
    throw new VenueTimeoutError();
  });
  const resign = async () => newBytes;
  await expect(resolvePendingIntent(SURFACE, { road, resign })).rejects.toMatchObject(UNVERIFIED);
  expect(getPendingIntent(SURFACE)).toMatchObject({
    signed: newBytes,
    expiresAt: newBytes.expiresAfter,
  });
});

test('a device that cannot write keeps the old record, and nothing is sent', async () => {
  await leaveOpen(unsigned);
  const before = new Map(device);
  venueSays(UNKNOWN);
  vi.mocked(keyValueStore.set).mockRejectedValue(new Error('disk full'));
  const resign = async () => newBytes;
  await expect(resolvePendingIntent(SURFACE, { road, resign })).rejects.toMatchObject(UNVERIFIED);
  expect(post).not.toHaveBeenCalled();
  expect(device).toEqual(before);
});

test.each<[string, object]>([
  ['without a way to sign an old record', {}],
  ['where sending again is forbidden', { assertMayResend: () => Promise.reject(UNVERIFIED) }],
  [
    'once its owner has signed out',
    { assertMayResend: async () => signOut(), resign: async () => newBytes },
  ],
])('nothing is sent %s', async (_, options) => {
  await leaveOpen(unsigned);
  venueSays(UNKNOWN);
  await expect(resolvePendingIntent(SURFACE, { road, ...options })).rejects.toMatchObject(
    UNVERIFIED,
  );
  expect(post).not.toHaveBeenCalled();
  expect(intentRecords()).toHaveLength(1);
});

test('what is found after a sign-out touches nobody', async () => {
  await leaveOpen(intent);
  ask.mockImplementation(async () => {
    signOut();
    return { answer: known('filled'), clockSample: null, observedAtMs: null };
  });
  await expect(resolvePendingIntent(SURFACE, { road })).rejects.toMatchObject(UNVERIFIED);
  expect(intentRecords()).toHaveLength(1);
});

test('a record from before signed bytes were kept is not signed anew after a day', async () => {
  await leaveOpen({ ...unsigned, expiresAt: null });
  const resign = vi.fn(async () => newBytes);
  venueSays(UNKNOWN, 86_400 + 121);
  expect(await resolvePendingIntent(SURFACE, { road, resign })).toMatchObject({
    result: { status: 'error' },
  });
  expect(resign).not.toHaveBeenCalled();
  expect(intentRecords()).toEqual([]);
});

test('a damaged record locks its surface for as long as an order can live, and is kept', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  device.set(`vorlo.pendingIntent.v1.${ANN.toLowerCase()}.order.${SURFACE}`, '{');
  await hydratePendingIntents(ANN);
  const corrupt = { name: 'CorruptIntentRecordError' };
  // Whenever the phone has no venue, or a wrong date, nothing is known.
  for (const seconds of [null, 0, 86_400, null]) {
    venueSays({}, seconds);
    await expect(resolvePendingIntent(SURFACE, { road })).rejects.toMatchObject(corrupt);
  }
  venueSays({}, 86_400 + 121);
  expect(await resolvePendingIntent(SURFACE, { road })).toBeNull();
  expect([...device.values()]).toContain('{');
  expect(intentRecords()).toEqual([]);
});
