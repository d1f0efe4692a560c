/*
 * Drives the queue of withdrawal records end to end over a fake device, with a stubbed post, clock
 * and signed-in user. Most cases enqueue a record, drain, and then read the raw queue and
 * quarantine texts from the device, so they also pin the storage keys and format. Each test starts
 * with an empty device and a new queue.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { DAY_MS } from '@/lib/durations';
import { keyValueStore } from '@/platform/keyValueStore';
import { createRecordQueue } from './recordQueue';
import {
  sealWithdrawalRecord,
  withdrawalRecordBody,
  type WithdrawalRecord,
} from './withdrawalRecord';

/**
 * Mixed case on purpose: the keys below are in lower case, so the queue must lower the owner
 * itself.
 */
const OWNER = `0x${'aB'.repeat(20)}`;
const QUEUE = `vorlo.withdrawRecordQueue.v1.${OWNER.toLowerCase()}`;
const QUARANTINE = `vorlo.withdrawRecordQueue.quarantine.v1.${OWNER.toLowerCase()}`;

const record: WithdrawalRecord = {
  destination: `0x${'1F'.repeat(20)}`,
  amountUsdc: '10.5',
  nonce: 1_790_000_000_000,
  at: 1_790_000_000_001,
};
/**
 * Sealed after the changes, so the seal fits them; the owner is in lower case, as enqueue writes
 * it.
 */
const sealed = (changes: object = {}) =>
  sealWithdrawalRecord({ ...record, owner: OWNER.toLowerCase(), ...changes });
/**
 * Differs from the record in the address's case and in '10.50' for '10.5', and must still count as
 * the same withdrawal.
 */
const acknowledgement = {
  ...{ withdrawalId: 'w1', feeUsdc: '1', state: 'submitted', createdAt: '2026-12-17' },
  destAddress: record.destination.toLowerCase(),
  amountUsdc: '10.50',
};

const device = fakeDevice();
const warn = vi.spyOn(console, 'warn').mockReturnValue();
const postRecord = vi.fn(async (): Promise<unknown> => acknowledgement);
/**
 * Not reset between tests: the clock only moves forward.
 */
let now = record.at;
let signedIn: string | undefined;
/**
 * Acts as an app start: the device's data stays, while the memory of which owners were recovered
 * begins anew.
 */
const start = () => {
  const queue = createRecordQueue({
    store: keyValueStore,
    now: () => now,
    token: async () => 'token',
    postRecord,
  });
  // Read at each check, so a test can change the user between two steps.
  queue.setWithdrawRecordLiveSubject(() => signedIn);
  return queue;
};
let queue = start();

beforeEach(() => {
  device.clear();
  warn.mockClear();
  postRecord.mockReset().mockResolvedValue(acknowledgement);
  signedIn = OWNER;
  queue = start();
});

const queued = () => JSON.parse(device.get(QUEUE) ?? '[]') as WithdrawalRecord[];
const quarantined = () =>
  (JSON.parse(device.get(QUARANTINE) ?? '[]') as { data: string }[]).map(({ data }) => data);

// Phones hold records with these seals: with others every one of them would be set aside.
test.each([
  [sealed(), '9a36d0afec26927237c03fefe5d7a43376000ba4d2f4b0cfe22b2b860e856f16'],
  [
    sealed({ network: 'hyperliquid', feeQuotedUsdc: '0' }),
    'dafb38c2ed0de37e8238ed15d72dd7b08899e71df1925a87e7af5a88befbc2e3',
  ],
])('a record keeps its seal (%#)', ({ integrity }, expected) => {
  expect(integrity).toBe(expected);
});

test('a record waits on the device until the backend acknowledges it', async () => {
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  postRecord.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(null);
  // The first post fails, the second is refused with null, and the third gets the default
  // acknowledgement. Only that one removes the record.
  for (const left of [1, 1, 0]) {
    await queue.drainPendingWithdrawalRecords(OWNER);
    expect(queued()).toHaveLength(left);
  }
  expect(postRecord).toHaveBeenCalledTimes(3);
  expect(postRecord).toHaveBeenCalledWith(expect.objectContaining(record), 'token');
  // An emptied list removes its key instead of storing '[]'.
  expect(device.size).toBe(0);
});

// Undefined is not the null of a refusal: it goes through the shape check and is warned about, and
// the record waits for the next drain.
test.each([
  [{ ...acknowledgement, feeUsdc: null }],
  [{ ...acknowledgement, withdrawalId: '' }],
  [{}],
  [undefined],
])('a success with %j is no acknowledgement', async (answer) => {
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  postRecord.mockResolvedValue(answer);
  await queue.drainPendingWithdrawalRecords(OWNER);
  expect(queued()).toHaveLength(1);
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('NOT an ack'));
});

test.each([{ amountUsdc: '10.6' }, { destAddress: OWNER }, { network: 'hyperliquid' }])(
  'an answer with %j is of another withdrawal, and rests for a day',
  async (change) => {
    await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
    postRecord.mockResolvedValue({ ...acknowledgement, ...change });
    // The first drain posts and stamps the record. At DAY_MS - 1 it still rests, and the count
    // stays 1; one millisecond more completes the day, so it is posted again and the count becomes
    // 2.
    for (const [later, count] of [
      [0, 1],
      [DAY_MS - 1, 1],
      [1, 2],
    ] as const) {
      now += later;
      await queue.drainPendingWithdrawalRecords(OWNER);
      expect(queued()).toMatchObject([{ ackMismatchCount: count }]);
    }
    expect(postRecord).toHaveBeenCalledTimes(2);
  },
);

test('nothing is posted in the name of somebody else', async () => {
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  await queue.enqueueWithdrawalRecord(OWNER, { ...record, nonce: 7 }, 'live-flow');
  signedIn = record.destination;
  await queue.drainPendingWithdrawalRecords(OWNER);
  // The other user's own queue is empty; the records stay under the owner's key.
  await queue.drainPendingWithdrawalRecords(signedIn);
  expect(postRecord).not.toHaveBeenCalled();

  signedIn = OWNER;
  // The session moves on during the first post. That answer still settles its record, but the
  // second carries the generation taken when the drain began, and is aborted before it is posted.
  postRecord.mockImplementationOnce(async () => {
    advanceIntentSession();
    return acknowledgement;
  });
  await queue.drainPendingWithdrawalRecords(OWNER);
  expect(postRecord).toHaveBeenCalledTimes(1);
  expect(queued()).toMatchObject([{ nonce: 7 }]);
});

test('what is queued while the backend answers stays', async () => {
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  // Queued after the drain has read its list: settle must read the queue anew and remove by nonce,
  // or writing back the old list would lose nonce 7.
  postRecord.mockImplementationOnce(async () => {
    await queue.enqueueWithdrawalRecord(OWNER, { ...record, nonce: 7 }, 'live-flow');
    return acknowledgement;
  });
  await queue.drainPendingWithdrawalRecords(OWNER);
  expect(queued()).toMatchObject([{ nonce: 7 }]);
});

// Fresh facts from the venue replace the queued record. A restored one never does: it is ignored
// when it means the same, as 10.50 and 10.5 do, and set aside when it differs.
test.each([
  ['live-flow', { amountUsdc: '11' }, '11', 0],
  ['restore', { amountUsdc: '10.50' }, '10.5', 0],
  ['restore', { amountUsdc: '11' }, '10.5', 1],
] as const)('a second record of a nonce from %s with %j', async (source, change, amount, aside) => {
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  await queue.enqueueWithdrawalRecord(OWNER, { ...record, ...change }, source);
  expect(queued()).toMatchObject([{ amountUsdc: amount }]);
  expect(quarantined()).toHaveLength(aside);
});

// Enqueue does not fail for these: the sealed record goes to the quarantine instead of the queue.
test.each([{ amountUsdc: '9.99' }, { amountUsdc: '10.1234567' }, { nonce: 0 }])(
  'a record with %j is set aside',
  async (change) => {
    await queue.enqueueWithdrawalRecord(OWNER, { ...record, ...change }, 'live-flow');
    expect(queued()).toEqual([]);
    expect(quarantined()).toHaveLength(1);
  },
);

test('damaged data is set aside to the letter, and the rest goes on', async () => {
  // The amount is changed after sealing, so the seal no longer fits.
  const forged = { ...sealed({ nonce: 7 }), amountUsdc: '99' };
  device.set(QUEUE, JSON.stringify([forged, sealed()]));
  await queue.drainPendingWithdrawalRecords(OWNER);
  expect(postRecord).toHaveBeenCalledTimes(1);
  device.set(QUEUE, '[{"nonce":');
  await queue.drainPendingWithdrawalRecords(OWNER);
  // A readable list gives up only its bad records, while text that does not parse is moved whole.
  expect(quarantined()).toEqual([JSON.stringify([forged]), '[{"nonce":']);
  expect(queued()).toEqual([]);
});

test('what is valid again comes back with the next start, once', async () => {
  // Valid in itself, but under the same nonce as the first record with another amount, so it must
  // not join the queue.
  const other = sealed({ amountUsdc: '12' });
  const entries = [
    { at: 1, data: JSON.stringify([sealed(), other, 'rest']) },
    { at: 2, data: JSON.stringify(sealed()) },
    { at: 3, data: 'no record' },
  ];
  device.set(QUARANTINE, JSON.stringify(entries));
  // A refusal keeps the recovered record in the queue, where it can be looked at.
  postRecord.mockResolvedValue(null);
  await start().drainPendingWithdrawalRecords(OWNER);
  expect(queued()).toEqual([sealed()]);
  // The second entry held only a duplicate and is gone; the first keeps what was not brought back.
  expect(quarantined()).toEqual([JSON.stringify([other, 'rest']), 'no record']);
  // The same withdrawal, told by the venue itself, settles what was set aside under its nonce.
  await queue.enqueueWithdrawalRecord(OWNER, record, 'live-flow');
  // 'rest' has no nonce to compare, so it stays.
  expect(quarantined()).toEqual([JSON.stringify(['rest']), 'no record']);
});

// Without the hyperliquid network the quoted fee is left out of the body, even when the record has
// one. Amounts and fees go out as numbers.
test('the backend is told the network and the fee of a send alone', () => {
  const plain = { destAddress: record.destination, amountUsd: 10.5, hlActionNonce: record.nonce };
  expect(withdrawalRecordBody({ ...record, feeQuotedUsdc: '1' })).toEqual(plain);
  expect(withdrawalRecordBody({ ...record, network: 'hyperliquid', feeQuotedUsdc: '0.5' })).toEqual(
    { ...plain, network: 'hyperliquid', feeQuotedUsdc: 0.5 },
  );
});
