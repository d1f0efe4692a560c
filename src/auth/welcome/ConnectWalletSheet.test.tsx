import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { UserError } from '@/i18n/userError';
import { press, stage } from '@/ui/testStage';
import { AuthContext, type AuthContextValue } from '../authContext';
import { ConnectWalletSheet } from './ConnectWalletSheet';

vi.mock('../externalWallet/walletConnectClient', () => ({ warmWalletConnect: () => {} }));

test.each([
  [new TypeError('Failed to fetch'), "Couldn't sign in. Try again."],
  [new UserError('walletSignCancelled', ''), "Trust Wallet didn't approve the connection."],
  [new UserError('walletRoleReadFailed', ''), "Couldn't check this account. Try again."],
  [
    new Error('Please approve the connection on the Arbitrum One network.'),
    'Please approve the connection on the Arbitrum One network.',
  ],
])('a sign-in that ends with "%s" is told as: %s', async (error, text) => {
  const auth = { loginWithExternalWallet: () => Promise.reject(error) } as object;
  await stage(
    <AuthContext value={auth as AuthContextValue}>
      <ConnectWalletSheet open onClose={() => {}} />
    </AuthContext>,
  );
  await press(page.getByRole('button', { name: 'Trust Wallet' }));
  await expect.element(page.getByText(text, { exact: true })).toBeVisible();
});
