import { expect, test, vi } from 'vitest';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  clearPendingEarnAction,
  findPendingEarnAction,
  hydratePendingEarnAction,
  setPendingEarnAction,
} from './pendingEarnAction';

const record = {
  operation: 'withdraw',
  amount: null,
  tapAt: 1,
  nonce: 2,
  expiresAfter: 3,
  seenHashes: ['0x1'],
  venueAnchorMs: 4,
} as const;

test('a record outlives the app, under one name however the wallet is written', async () => {
  const device = fakeDevice();
  const stored = { ...record, seenHashes: ['0x1'] };
  device.set('vorlo.pendingEarn.0xa', JSON.stringify(stored));
  expect(await hydratePendingEarnAction(' 0xA ')).toEqual(stored);
  await clearPendingEarnAction('0xA');
  expect([await hydratePendingEarnAction('0xa'), device.size]).toEqual([null, 0]);
  await setPendingEarnAction('0xA', stored);
  expect(JSON.parse(device.get('vorlo.pendingEarn.0xa')!)).toEqual(stored);
});

test.each(['{}', 'no record', JSON.stringify({ ...record, nonce: '2' })])(
  'a damaged record (%s) stops one request, and no second one',
  async (text) => {
    const wallet = `0x${text}`;
    fakeDevice().set(`vorlo.pendingEarn.${wallet.toLowerCase()}`, text);
    expect(await findPendingEarnAction(wallet)).toBeNull(); // the background uses nothing up
    await expect(hydratePendingEarnAction(wallet)).rejects.toThrow();
    expect(await hydratePendingEarnAction(wallet)).toBeNull();
  },
);

test('a device that cannot be read is asked again', async () => {
  fakeDevice().set('vorlo.pendingEarn.0xb', JSON.stringify(record));
  vi.mocked(keyValueStore.get).mockRejectedValueOnce(new Error('locked'));
  await expect(hydratePendingEarnAction('0xb')).rejects.toThrow('locked');
  expect(await hydratePendingEarnAction('0xb')).toEqual(record);
});
