import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { clock } from '@/platform/clock';
import { keyValueStore } from '@/platform/keyValueStore';
import type { ExternalWalletSession } from './externalWalletSession';
import {
  hydrateExternalWalletSession,
  setExternalWalletSession,
  useExternalWalletSessionStore,
} from './externalWalletSessions';

const ADDRESS = `0x${'ab'.repeat(20)}` as const;
const session: ExternalWalletSession = {
  topic: 'topic',
  address: ADDRESS,
  accountAddress: ADDRESS,
  chainId: 42161,
  peerName: 'Wallet',
  expiry: 2000,
};

const get = vi.spyOn(keyValueStore, 'get');
const set = vi.spyOn(keyValueStore, 'set');

beforeEach(() => {
  set.mockReset().mockResolvedValue();
  vi.spyOn(clock, 'now').mockReturnValue(1_999_000);
  useExternalWalletSessionStore.setState({ byWallet: {} });
});
afterEach(() => void vi.mocked(clock.now).mockRestore());

test.each([
  ['is good', session, session],
  ['is over', { ...session, expiry: 1999 }, null],
  ['belongs to another wallet', { ...session, address: `0x${'cd'.repeat(20)}` }, null],
  ['was damaged', { ...session, chainId: '42161' }, null],
])('a record that %s', async (_, record, expected) => {
  get.mockResolvedValue(JSON.stringify(record));
  expect(await hydrateExternalWalletSession(` ${ADDRESS.toUpperCase()}`)).toEqual(expected);
  get.mockResolvedValue(JSON.stringify(session));
  expect(await hydrateExternalWalletSession(ADDRESS)).toEqual(expected);
});

test('a session that comes while the device is read is not lost', async () => {
  let answer!: (record: null) => void;
  get.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  const hydrated = hydrateExternalWalletSession(ADDRESS);
  await setExternalWalletSession(ADDRESS, session);
  answer(null);
  expect(await hydrated).toBe(session);
});

test('what the device could not keep is no session', async () => {
  set.mockRejectedValue(new Error('full'));
  await expect(setExternalWalletSession(ADDRESS, session)).rejects.toThrow('full');
  expect(useExternalWalletSessionStore.getState().byWallet).toEqual({});
  await expect(setExternalWalletSession(`0x${'cd'.repeat(20)}`, session)).rejects.toThrow('match');
});
