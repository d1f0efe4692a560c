import { beforeEach, expect, test, vi } from 'vitest';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  isWithdrawIntentAmount,
  persistDurableWithdrawIntent,
  readDurableWithdrawIntent,
} from './withdrawIntent';

const OWNER = `0x${'Ab'.repeat(20)}`;
const KEY = `vorlo.pendingIntent.v1.${OWNER.toLowerCase()}.withdraw`;

const device = fakeDevice();
const complain = vi.spyOn(console, 'error').mockImplementation(() => {});

beforeEach(() => {
  device.clear();
  complain.mockClear();
});

const withdrawal = {
  owner: OWNER,
  destination: `0x${'1F'.repeat(20)}`,
  amountUsdc: '25.5',
  nonce: 1_790_000_000_000,
  at: 1_790_000_000_001,
};
const send = {
  ...withdrawal,
  network: 'hyperliquid' as const,
  amountUsdc: '1',
  feeQuotedUsdc: '0.12345678',
  snapshotHashes: ['0xaa', '0xbb'],
  ambiguous: true as const,
};

// Phones hold records with these seals: another seal would lock their owners' withdrawals.
test.each([
  [withdrawal, '12c93f405b521836a5ff03454db01e86b05493f4fdef774c4b25d55123b2b43d'],
  [send, 'ce2c7046d08e8ac0af4f0180097dd82de1934660e3a96c1fb4fa182fa90649dd'],
])('a withdrawal is read as it was written (%#)', async (intent, integrity) => {
  await persistDurableWithdrawIntent(intent);
  expect(JSON.parse(device.get(KEY)!)).toEqual({ ...intent, integrity });
  expect(await readDurableWithdrawIntent(OWNER.toLowerCase())).toMatchObject(intent);
});

test.each([
  { amountUsdc: '26.5' },
  { destination: `0x${'2F'.repeat(20)}` },
  { ambiguous: undefined },
  { integrity: '' },
  { integrity: undefined, nonce: 0 },
  { integrity: undefined, owner: withdrawal.destination },
])('a record with %o keeps withdrawals locked', async (change) => {
  await persistDurableWithdrawIntent(send);
  const changed = JSON.stringify({ ...JSON.parse(device.get(KEY)!), ...change });
  device.set(KEY, changed);
  await expect(readDurableWithdrawIntent(OWNER)).rejects.toMatchObject({
    name: 'CorruptIntentRecordError',
  });
  expect(complain).toHaveBeenCalledWith(expect.stringContaining('withdrawals stay locked'));
  expect(device.get(KEY)).toBe(changed);
});

test('a record of an old version has no seal', async () => {
  device.set(KEY, JSON.stringify(withdrawal));
  expect(await readDurableWithdrawIntent(OWNER)).toEqual(withdrawal);
});

test('nothing is written that could not be read, and nothing stays of what was not written', async () => {
  const unwritten = 'nothing was submitted';
  const misspelt = { ...withdrawal, destination: 'vitalik.eth' };
  await expect(persistDurableWithdrawIntent(misspelt)).rejects.toThrow(unwritten);
  vi.mocked(keyValueStore.set).mockImplementationOnce(async (key, text) => {
    device.set(key, text.slice(0, 9));
    throw new Error('disk full');
  });
  await expect(persistDurableWithdrawIntent(withdrawal)).rejects.toThrow(unwritten);
  expect(device.size).toBe(0);
});

test.each([
  ['10', 'arbitrum', true],
  ['9.999999', 'arbitrum', false],
  ['1', 'hyperliquid', true],
  ['0.999999', 'hyperliquid', false],
  ['1000000000', 'arbitrum', true],
  ['1000000000.000001', 'arbitrum', false],
  ['11.1234567', 'arbitrum', false],
  ['1e3', 'arbitrum', false],
] as const)('%s USDC to %s may be withdrawn: %s', (amount, network, isAllowed) => {
  expect(isWithdrawIntentAmount(amount, network)).toBe(isAllowed);
});
