import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { withRequestDiscipline } from '@/auth/externalWallet/externalSignRequests';
import { setExternalWalletSession } from '@/auth/externalWallet/externalWalletSessions';
import { useProvisionAgent } from '@/execution/permission/useProvisionAgent';
import { stage } from '@/ui/testStage';
import { ExternalApprovalSheet } from './ExternalApprovalSheet';

vi.mock('@/auth/externalWallet/walletConnectClient', () => ({ warmWalletConnect: () => {} }));
vi.mock('@/execution/permission/useProvisionAgent', () => ({ useProvisionAgent: vi.fn() }));

const WALLET = `0x${'ab'.repeat(20)}` as const;

test('whoever closes it while the wallet is silent leaves no question that an order would wait for', async () => {
  let end: unknown = null;
  const ensure = () =>
    withRequestDiscipline<never>(() => new Promise(() => {})).catch((error: unknown) => {
      end = error;
      throw error;
    });
  vi.mocked(useProvisionAgent).mockReturnValue({ ensure, status: 'none' });
  await setExternalWalletSession(WALLET, {
    topic: 'topic',
    address: WALLET,
    accountAddress: WALLET,
    chainId: 42161,
    peerName: 'MetaMask',
    expiry: 4_000_000_000,
  });
  const sheet = (open: boolean) => (
    <AuthContext value={{ walletAddress: WALLET } as AuthContextValue}>
      <ExternalApprovalSheet open={open} onDone={() => {}} />
    </AuthContext>
  );
  const { rerender } = await stage(sheet(true));
  await page.getByRole('button', { name: 'Approve in MetaMask' }).click();
  await expect.element(page.getByText('Waiting for MetaMask…')).toBeVisible();
  expect(end).toBeNull();
  await rerender(sheet(false));
  await expect.poll(() => end).toMatchObject({ code: 'walletSignCancelled' });
});
