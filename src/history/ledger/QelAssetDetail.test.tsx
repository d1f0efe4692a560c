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
import { QUIET_ACCOUNT, sentClearinghouse } from '@/venue/testing/accountAnswers';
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

const show = () =>
  stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <QelAssetDetail />
      </AppQueryProvider>
    </AuthContext>,
  );

test('transfers do not wait for the funding of a large account, nor is there none of it', async () => {
  const deposit = { type: 'deposit', usdc: '500' };
  venue.answerWith(({ type }) => {
    if (type === 'userFunding') return new Promise(() => {});
    if (type === 'userNonFundingLedgerUpdates')
      return [{ time: clock.now() - DAY_MS, hash: '0x0', delta: deposit }];
    return QUIET_ACCOUNT[String(type)] ?? {};
  });
  await show();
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

test('no cent more is available than there is, and it does not look live once it is old', async () => {
  const markets = [{ symbol: 'BTC', name: 'BTC', szDecimals: 5, maxLeverage: 40 }];
  answerReads({ '/v1/markets': markets }, []);
  let isFailing = false;
  venue.answerWith(({ type }) => {
    if (type !== 'clearinghouseState') return QUIET_ACCOUNT[String(type)] ?? {};
    if (isFailing) return new Response(null, { status: 500 });
    const all = '700.128';
    return sentClearinghouse([], {
      marginSummary: { accountValue: all, totalRawUsd: all },
      withdrawable: all,
    });
  });
  await show();
  await venue.pass(3000);
  // The part of a cent that is not shown is in no use.
  await expect.element(page.getByText('0.00', { exact: true })).toBeInTheDocument();
  const color = () => getComputedStyle(page.getByText('700.12', { exact: true }).element()).color;
  const live = color();
  isFailing = true;
  await venue.pass(13_000);
  expect(color()).not.toBe(live);
});
