import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import {
  abortAllExternalSignRequests,
  withRequestDiscipline,
} from '@/auth/externalWallet/externalSignRequests';
import { signedInUser } from '@/auth/testing/signedInUser';
import { stage } from '@/ui/testStage';
import { EditOrderForm } from './EditOrderForm';

vi.mock('./useRestingOrder', () => ({
  useRestingOrder: () => ({ order: { oid: 7, limitPx: '60000', sz: '0.1', stops: [] } }),
}));

test('a change that waits for the wallet app of its user says so', async () => {
  const asked = withRequestDiscipline(() => new Promise<never>(() => {})).catch(() => {});
  await stage(
    <AuthContext value={signedInUser}>
      <EditOrderForm
        order={{ symbol: 'BTC', venueOrderId: '7', isBuy: true }}
        szDecimals={5}
        wallet={signedInUser.walletAddress}
        refusal={null}
        busy
        onConfirm={() => {}}
      />
    </AuthContext>,
  );
  await expect.element(page.getByRole('button', { name: 'Approve in your wallet' })).toBeVisible();
  abortAllExternalSignRequests();
  await asked;
  await expect.element(page.getByRole('button', { name: 'Updating…' })).toBeVisible();
});
