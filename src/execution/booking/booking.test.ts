import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { advanceIntentSession, currentIntentSessionGeneration } from '@/core/intentSession';
import { clock } from '@/platform/clock';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import type { VenueOrderResult } from '../outcome/orderResult';
import { orderRoad } from '../posting/orderRoad';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, CLOID, orderIntent } from '../testing/fakeOrder';
import { drainPendingOrderRecords } from './drainOrderRecords';
import {
  orderRecordKey,
  pendingOrderRecordFor,
  persistPendingOrderRecord,
  readPendingOrderRecords,
} from './orderRecord';
import { postOrderRecordWithRetry } from './postOrderRecord';
import { filledRecordReplaysKey, isOrderRecordReplayHeld } from './replayState';

const NOW = 1_790_000_000_000;
const intent = orderIntent(NOW);
const RESTING: VenueOrderResult = { status: 'resting', oid: 7 };
const FILLED: VenueOrderResult = { status: 'filled', oid: 7, avgPx: '', totalSz: '2' };
const record = pendingOrderRecordFor(intent, RESTING, NOW)!;
const spotParams: SpotIntentParams = {
  assetClass: 'spot',
  pairIndex: 107,
  baseToken: 3,
  quoteToken: 0,
  side: 'buy',
  size: '1',
  price: '20',
  tif: 'Gtc',
  clientOrderId: CLOID,
};
const spotRecord = pendingOrderRecordFor({ ...intent, params: spotParams }, RESTING, NOW)!;

const refusal = (code: string, retryable = false) => ({
  error: { error: { code, message: '', retryable } },
});
const landed = { data: { status: 'resting' } };
const pending = { data: { status: 'pending' } };

/** What the backend answers, by path. */
let backend: Record<string, object | Error>;
const calls: string[] = [];
const answer = async (path: string) => {
  calls.push(path);
  const given = backend[path] ?? new Error('not reached');
  if (given instanceof Error) throw given;
  return given;
};
const SIGNED = '/v1/orders/record-signed';
const VENUE = '/v1/orders/record-venue';

const wait = vi.fn(async () => {});
const now = vi.spyOn(clock, 'now');
let device: Map<string, string>;

beforeEach(() => {
  device = fakeDevice();
  backend = {};
  calls.length = 0;
  wait.mockClear();
  now.mockReturnValue(NOW);
  vi.spyOn(api, 'POST').mockImplementation(answer as never);
  vi.spyOn(api, 'GET').mockImplementation(answer as never);
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const postRecord = async (posted = record) => {
  await persistPendingOrderRecord(posted);
  const road = { ...orderRoad, wait };
  return postOrderRecordWithRetry(posted, currentIntentSessionGeneration(), road);
};

test('a booking is on the device until the backend has it', async () => {
  await persistPendingOrderRecord(record);
  await persistPendingOrderRecord({ ...spotRecord, cloid: `0x${'cd'.repeat(16)}` });
  expect(await readPendingOrderRecords(ANN)).toEqual([
    record,
    { ...spotRecord, cloid: `0x${'cd'.repeat(16)}` },
  ]);
});

test.each<[string, object, VenueOrderResult, string | null]>([
  ['a resting order', {}, RESTING, 'resting'],
  ['a refusal with an id', {}, { status: 'error', message: '', oid: 7 }, 'terminal'],
  ['a plain refusal', {}, { status: 'error', message: '' }, null],
  ['a fill without its proof', { signed: undefined }, FILLED, null],
  ['an order of no market', { params: { symbol: '' } }, RESTING, null],
])('%s is booked as it can be', (_, change, result, outcome) => {
  expect(pendingOrderRecordFor({ ...intent, ...change }, result)?.outcome ?? null).toBe(outcome);
});

test('a record under another key is never posted, and stays', async () => {
  device.set(orderRecordKey(ANN, '0x1'), JSON.stringify({ v: 1 }));
  await persistPendingOrderRecord(record);
  device.set(orderRecordKey(ANN, '0x2'), device.get(orderRecordKey(ANN, CLOID))!);
  expect(await readPendingOrderRecords(ANN)).toEqual([record]);
  expect(device.size).toBe(3);
});

test.each<[string, Record<string, object | Error>, string, string[]]>([
  ['the signed order is enough', { [SIGNED]: landed }, 'landed', [SIGNED]],
  [
    'a refused proof falls back to the id',
    { [SIGNED]: refusal('INVALID_INPUT'), [VENUE]: { data: {} } },
    'landed',
    [SIGNED, VENUE],
  ],
  [
    'what is refused twice is given up',
    { [SIGNED]: refusal('INVALID_INPUT'), [VENUE]: refusal('INVALID_INPUT') },
    'refused',
    [SIGNED, VENUE],
  ],
  [
    'a filled order is found through its fills',
    {
      [SIGNED]: refusal('INVALID_INPUT'),
      [VENUE]: { error: { ...refusal('CONFLICT').error, status: 'filled' } },
      '/v1/positions/converge': { data: {} },
      '/v1/orders': { data: [{ venueOrderId: '', clientOrderId: CLOID.toUpperCase() }] },
    },
    'landed',
    [SIGNED, VENUE, '/v1/positions/converge', '/v1/orders'],
  ],
])('%s', async (_, answers, outcome, asked) => {
  backend = answers;
  expect(await postRecord()).toMatchObject({ kind: outcome });
  expect(calls).toEqual(asked);
  expect(device.size).toBe(0);
});

test.each<[string, object | Error]>([
  ['the backend is down', new Error('no network')],
  ['a gateway answers', { error: {} }],
  ['the session may not book', refusal('TERMS_NOT_ACCEPTED')],
  ['the backend is still at it', pending],
])('while %s the booking waits for the next start', async (_, given) => {
  backend = { [SIGNED]: given };
  expect(await postRecord()).toEqual({ kind: 'exhausted' });
  expect(calls).toEqual([SIGNED, SIGNED, SIGNED, SIGNED]);
  expect(wait.mock.calls).toEqual([[900], [2200], [5000]]);
  expect([...device.keys()]).toEqual([orderRecordKey(ANN, CLOID)]);
});

test('a spot order is booked among the spot orders', async () => {
  backend = { '/v1/spot/orders/record-signed': landed };
  expect(await postRecord(spotRecord)).toMatchObject({ kind: 'landed' });
  expect(api.POST).toHaveBeenCalledWith('/v1/spot/orders/record-signed', {
    body: expect.objectContaining({ pairIndex: 107, venueOrderId: 7, clientOrderId: CLOID }),
  });
});

test('an order that is never found is left alone for a day', async () => {
  backend = { [SIGNED]: refusal('INVALID_INPUT'), [VENUE]: refusal('NOT_FOUND') };
  const outcomes = [await postRecord(), await postRecord(), await postRecord()];
  expect(outcomes.map(({ kind }) => kind)).toEqual(['exhausted', 'exhausted', 'suspended']);

  const drain = async (pass: 'start' | 'recheck') => {
    calls.length = 0;
    const generation = currentIntentSessionGeneration();
    await drainPendingOrderRecords(ANN, generation, pass);
    return calls.length;
  };
  backend = { [SIGNED]: landed };
  expect(await drain('start')).toBe(0);
  now.mockReturnValue(NOW - 1);
  expect(await isOrderRecordReplayHeld(record)).toBe(false);
  now.mockReturnValue(NOW + 86_400_000);
  expect(await drain('start')).toBe(1);
  expect(device.size).toBe(0);
});

test.each([
  ['2', false],
  ['{"replays":3,"suspendedAt":1789999999999}', true],
  ['{"replays":3}', false],
  ['broken', false],
])('a count stored as %s holds the record back: %s', async (stored, isHeld) => {
  device.set(filledRecordReplaysKey(ANN, CLOID), stored);
  expect(await isOrderRecordReplayHeld(record)).toBe(isHeld);
});

test('one order is posted by one at a time, and for nobody else', async () => {
  backend = { [SIGNED]: pending };
  const [, second] = await Promise.all([postRecord(), postRecord()]);
  expect(second).toEqual({ kind: 'stale' });

  wait.mockImplementationOnce(async () => advanceIntentSession());
  expect(await postRecord()).toEqual({ kind: 'stale' });
  expect(device.size).toBe(1);
});

test('whoever signs in again has it booked, though an attempt of before still waits', async () => {
  wait.mockReturnValueOnce(new Promise(() => {}));
  void postRecord();
  await expect.poll(() => wait).toHaveBeenCalledOnce();
  advanceIntentSession();
  backend[SIGNED] = landed;
  expect(await postRecord()).toMatchObject({ kind: 'landed' });
});
