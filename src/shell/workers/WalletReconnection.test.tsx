/*
 * Takes the reconnection sheet through one cycle: a missed wallet opens it, a new session closes
 * it, and losing that session again leaves it closed. The last step matters most, since the
 * earlier miss must not outlive the reconnection.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import type { ExternalWalletSession } from '@/auth/externalWallet/externalWalletSession';
import {
  clearExternalWalletSession,
  setExternalWalletSession,
} from '@/auth/externalWallet/externalWalletSessions';
import { noteMissedWallet } from '@/auth/externalWallet/missedWallet';
import { stage } from '@/ui/testStage';
import { WalletReconnectionSheet } from './WalletReconnection';

vi.mock('@/auth/externalWallet/walletConnectClient', () => ({ warmWalletConnect: () => {} }));

const WALLET = `0x${'ab'.repeat(20)}` as const;
const SESSION: ExternalWalletSession = {
  topic: 'topic',
  address: WALLET,
  accountAddress: WALLET,
  chainId: 42161,
  peerName: 'MetaMask',
  expiry: 4_000_000_000,
};

test('a wallet that was connected again is asked for only when it is missed again', async () => {
  // The sheet opens only while the session is exactly null, so the store is brought there first.
  await clearExternalWalletSession(WALLET);
  await stage(
    <AuthContext value={{ walletAddress: WALLET } as AuthContextValue}>
      <WalletReconnectionSheet />
    </AuthContext>,
  );
  const sheet = () => page.getByRole('heading', { name: 'Reconnect wallet' }).query();
  noteMissedWallet(WALLET);
  await expect.poll(sheet).not.toBeNull();
  await setExternalWalletSession(WALLET, SESSION);
  await expect.poll(sheet).toBeNull();
  // `act` flushes the render that the clearing causes, so the next check sees its outcome.
  await act(() => clearExternalWalletSession(WALLET));
  expect(sheet()).toBeNull();
});
