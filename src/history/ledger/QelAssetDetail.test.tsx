import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { DAY_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { stage } from '@/ui/testStage';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelAssetDetail } from './QelAssetDetail';

vi.mock('expo-router/react-navigation', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useIsFocused: () => true,
}));
vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));

const venue = fakeBrowserVenue();

beforeEach(() => answerReads({}, []));
afterEach(() => queryClient.clear());

test('transfers do not wait for the funding of a large account, nor is there none of it', async () => {
  const deposit = { type: 'deposit', usdc: '500' };
  venue.answerWith(({ type }) => {
    if (type === 'userFunding') return new Promise(() => {});
    if (type === 'userNonFundingLedgerUpdates')
      return [{ time: clock.now() - DAY_MS, hash: '0x0', delta: deposit }];
    return QUIET_ACCOUNT[String(type)] ?? {};
  });
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <QelAssetDetail />
      </AppQueryProvider>
    </AuthContext>,
  );
  const amounts = () => page.getByText('+500.00', { exact: true }).elements();
  await venue.pass(2000);
  expect(amounts()).toEqual([]); // it would move as soon as the funding comes
  await venue.pass(2000);
  expect(amounts()).toHaveLength(1);
  expect(document.body.textContent).not.toContain('Last 30 days');

  await page.getByRole('button', { name: 'Funding', exact: true }).click();
  await venue.pass(1000);
  expect(amounts()).toEqual([]);
  expect(document.body.textContent).not.toContain('No history in the last 30 days');
});
