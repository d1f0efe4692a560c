import { beforeEach, expect, test, vi } from 'vitest';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  clearPendingSpotTransfer,
  getPendingSpotTransfer,
  hydratePendingSpotTransfer,
  pendingSpotTransferStorageKey,
  setPendingSpotTransfer,
  spotTransferHoldsSweep,
} from './pendingSpotTransfer';

const record = { amount: '5.00', tapAt: 1, seenHashes: ['0x1'], venueAnchorMs: 2, toPerp: false };
let device: Map<string, string>;
/** Another one for each test: nobody's record is read twice in a run. */
let user = '';
let users = 0;

beforeEach(() => {
  device = fakeDevice();
  user = `0xA${users++}`;
});

const key = () => pendingSpotTransferStorageKey(user);
const restored = (stored: object) => {
  device.set(key(), JSON.stringify(stored));
  return hydratePendingSpotTransfer(user);
};

test('a record is on the device before anything may be submitted, and gone when it is settled', async () => {
  await setPendingSpotTransfer(user, record);
  expect(JSON.parse(device.get(`vorlo.pendingSpotTransfer.v1:${user.toLowerCase()}`)!)).toEqual(
    record,
  );
  expect(await spotTransferHoldsSweep(user)).toBe(true);
  await clearPendingSpotTransfer(user, { ...record });
  expect(getPendingSpotTransfer(user)).toBe(record); // that was another one
  await clearPendingSpotTransfer(user, record);
  expect([getPendingSpotTransfer(user), device.size]).toEqual([null, 0]);
  expect(await spotTransferHoldsSweep(user)).toBe(false);
});

test('a device that cannot write keeps the transfer from being submitted', async () => {
  const full = new Error('disk full');
  const set = vi.mocked(keyValueStore.set);
  set.mockRejectedValueOnce(full);
  await setPendingSpotTransfer(user, record);
  await clearPendingSpotTransfer(user);
  set.mockRejectedValueOnce(full).mockRejectedValueOnce(full);
  await expect(setPendingSpotTransfer(user, record)).rejects.toThrow('disk full');
  expect(getPendingSpotTransfer(user)).toBeNull();
});

test('a removal that has to be tried again spares the record written after it', async () => {
  await setPendingSpotTransfer(user, record);
  vi.mocked(keyValueStore.remove).mockRejectedValueOnce(new Error('busy'));
  const clearing = clearPendingSpotTransfer(user);
  await setPendingSpotTransfer(user, record);
  await clearing;
  expect(device.has(key())).toBe(true);
});

test.each(['5', '5.5', '12.123456'])('a record of %s USDC outlives a restart', async (amount) => {
  const stored = { amount, tapAt: 1, seenHashes: [] };
  expect(await restored(stored)).toEqual(stored);
});

test.each([
  { amount: '5.1234567' },
  { amount: '-1' },
  { amount: '.5' },
  { amount: '1e3' },
  { tapAt: '1' },
  { seenHashes: [1] },
  { venueAnchorMs: null },
  { toPerp: 1 },
])('a record with %j is no record', async (damage) => {
  expect(await restored({ ...record, ...damage })).toBeNull();
  await expect.poll(() => device.size).toBe(0);
});

test('in doubt the background moves nothing', async () => {
  vi.mocked(keyValueStore.get).mockRejectedValueOnce(new Error('locked'));
  expect(await spotTransferHoldsSweep(user)).toBe(true);
  expect(await spotTransferHoldsSweep(user)).toBe(false);
  await withExclusiveIntentSurface({ wallet: user }, EARN_INTENT_SURFACE, 'transfer', async () =>
    expect(await spotTransferHoldsSweep(user)).toBe(true),
  );
});

test('what is written while the device is read is newer than its answer', async () => {
  device.set(key(), JSON.stringify({ ...record, amount: '9' }));
  const reading = hydratePendingSpotTransfer(user);
  await setPendingSpotTransfer(user, record);
  expect(await reading).toBe(record);
});
