import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { stage } from '@/ui/testStage';
import { depositRows } from './depositRows';
import { DepositRowView } from './DepositRowView';

test.each([
  ['an account with two balances', false, 'Spot → Perps'],
  ['an account with one', true, 'Credited'],
])('what another account has sent to Spot, in %s', async (_, hasOneBalance, state) => {
  const sent = {
    ...{ venueHash: '0x1', occurredAt: '2027-01-01T12:00:00Z', amountUsdc: '5', balance: 'spot' },
    sourceAddress: `0x${'fe'.repeat(20)}` as const,
  };
  const [row] = depositRows([], [sent], []);
  await stage(
    <AuthContext value={signedInUser}>
      <DepositRowView row={row!} phase={null} onSign={() => {}} hasOneBalance={hasOneBalance} />
    </AuthContext>,
  );
  await expect.element(page.getByText(state)).toBeVisible();
});
