import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { AuthContext } from '@/auth/authContext';
import { withRequestDiscipline } from '@/auth/externalWallet/externalSignRequests';
import { signedInUser } from '@/auth/testing/signedInUser';
import { publishWalletKind } from '@/auth/wallet/walletKind';
import { signPendingSweepOutcome } from '../permits/signPendingSweep';
import { useDepositSigning } from './useDepositSigning';

vi.mock('../permits/signPendingSweep');

const ARRIVALS = [{ txHash: '0x1', state: 'detected', awaitingSignature: true }] as never;

function Approval() {
  const { phase, sign } = useDepositSigning(ARRIVALS, 0, () => {});
  return <button onClick={sign}>{phase}</button>;
}

async function renderApproval() {
  publishWalletKind('external');
  await render(
    <AuthContext value={signedInUser}>
      <Approval />
    </AuthContext>,
  );
  return page.getByRole('button', { name: 'ask' });
}

test('whoever has missed the question in their wallet app can have it asked again', async () => {
  const open: boolean[] = [];
  vi.mocked(signPendingSweepOutcome).mockImplementation(async () => {
    const request = open.push(true) - 1;
    return withRequestDiscipline(() => new Promise<never>(() => {})).catch(() => {
      open[request] = false;
      return 'failed';
    });
  });
  const ask = await renderApproval();
  await ask.click();
  await ask.click();
  await expect.poll(() => open).toEqual([false, true]);
});

test('a deposit that the backend takes is not offered again for the question that was missed', async () => {
  vi.mocked(signPendingSweepOutcome)
    .mockImplementationOnce(() =>
      withRequestDiscipline(() => new Promise<never>(() => {})).catch(() => 'failed'),
    )
    // The wallet has answered, the backend not yet.
    .mockReturnValueOnce(new Promise(() => {}));
  const ask = await renderApproval();
  await ask.click();
  await ask.click();
  await expect.element(page.getByRole('button', { name: 'signing' })).toBeVisible();
});
