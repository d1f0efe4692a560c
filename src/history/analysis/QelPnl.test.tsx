import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { DAY_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { dailyResults } from '@/portfolio/periods/dailyResults';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT, sentFill } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelPnl } from './QelPnl';
// The page loads it on request, which takes a busy machine longer than a test should wait.
import './share/PnlShare';
import { fillsPerDay } from './sums/fillsPerDay';

vi.mock('expo-router/react-navigation', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useIsFocused: () => true,
}));
vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));
vi.mock('@/portfolio/periods/dailyResults', { spy: true });
vi.mock('./sums/fillsPerDay', { spy: true });

const venue = fakeBrowserVenue();

const MARKETS = [{ symbol: 'BTC', name: 'BTC', szDecimals: 5, maxLeverage: 40 }];
const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/portfolio': {
    positions: [{ id: 'one', symbol: 'ETH', side: 'long', size: '1', markPrice: '3000' }],
  },
  '/v1/markets': MARKETS,
  '/v1/hyperliquid/markets': { env: 'testnet', assets: MARKETS },
};

function yearOfCurves() {
  const now = clock.now();
  const days = Array.from({ length: 400 }, (_, index) => now - (399 - index) * DAY_MS);
  const curvesOfLast = (count: number) => ({
    pnlHistory: days.map((t, index) => [t, String(index)]).slice(-count),
    accountValueHistory: days.map((t, index) => [t, String(1000 + index)]).slice(-count),
    vlm: '0',
  });
  return ['day', 'week', 'month', 'allTime'].map((window) => [
    window,
    curvesOfLast(window === 'week' ? 7 : days.length),
  ]);
}

beforeEach(() => {
  answerReads(BACKEND, []);
  answerFills(() => [trade()]);
});
afterEach(() => queryClient.clear());

const trade = (fields = {}) => sentFill({ time: clock.now() - DAY_MS, ...fields });
const answerFills = (
  fills: () => unknown,
  funding: (request: Record<string, unknown>) => unknown = () => [],
) =>
  venue.answerWith((request) => {
    const { type } = request;
    if (type === 'portfolio') return yearOfCurves();
    if (type === 'userFills') return fills();
    if (type === 'userFunding') return funding(request);
    if (type === 'userNonFundingLedgerUpdates') return [];
    return QUIET_ACCOUNT[String(type)] ?? {};
  });

const pnlPage = (session = signedInUser) => (
  <AuthContext value={session}>
    <AppQueryProvider>
      <QelPnl />
    </AppQueryProvider>
  </AuthContext>
);
const open = () => stage(pnlPage());
const button = (name: string) => page.getByRole('button', { name, exact: true });

test('of a year only the days near the view are drawn, and sums wait for another range', async () => {
  await open();
  const days = () => page.getByRole('group').elements().length;
  await button('1Y').click();
  await until(() => expect(page.getByText('365.00 USDC').elements().length).toBeGreaterThan(0));
  await until(() => expect(vi.mocked(fillsPerDay).mock.lastCall?.[0]).toHaveLength(1));
  await venue.pass(3000);

  vi.clearAllMocks();
  await button('Detail').click();
  await until(() => expect(days()).toBeGreaterThan(3));
  await venue.pass(2000);
  expect(days()).toBeLessThan(60);
  expect(dailyResults).not.toHaveBeenCalled();
  expect(fillsPerDay).not.toHaveBeenCalled();

  await button('3M').click();
  await until(() => expect(dailyResults).toHaveBeenCalledTimes(1));

  const isReferralRead = () =>
    vi.mocked(api.GET).mock.calls.some(([path]) => path === '/v1/referrals/me');
  expect(isReferralRead()).toBe(false);
  await button('Share').click();
  await until(() => expect(isReferralRead()).toBe(true));
});

test('rates are followed while their tab is in view, and spot pairs read after a spot trade', async () => {
  await open();
  const rates = () => venue.openSubscriptions().filter((name) => name.includes('activeAssetCtx'));
  await until(() => expect(venue.reads('userFills')).toHaveLength(1));
  await button('Symbol Analysis').click();
  await until(() => expect(page.getByText('BTCUSDC Perp').query()).not.toBeNull());
  expect(rates()).toEqual([]);
  await button('Funding & Transaction').click();
  await until(() => expect(rates()).toEqual([expect.stringContaining('ETH')]));
  await button('Overview').click();
  await until(() => expect(rates()).toEqual([]));

  await venue.pass(60_000);
  expect(venue.reads('spotMetaAndAssetCtxs')).toEqual([]);
  const spotTrade = trade({ coin: '@107', dir: 'Buy', tid: 2 });
  venue.say('userFills', { user: signedInUser.walletAddress, fills: [spotTrade] });
  await until(() => expect(venue.reads('spotMetaAndAssetCtxs').length).toBeGreaterThan(0));
});

test('when the session ends every figure goes at once, and those of the open card', async () => {
  const { rerender } = await open();
  await button('Share').click();
  const card = page.getByTestId('pnl-card');
  await until(() => expect(card.element().textContent).toMatch(/399\.00/));
  await rerender(
    pnlPage({ ...signedInUser, status: 'unauthenticated', walletAddress: null } as never),
  );
  expect(document.body.textContent).not.toMatch(/\d\.\d/);
});

test('the choice to show fees outlasts a look at another tab', async () => {
  await open();
  const fees = () => page.getByRole('checkbox', { name: 'Show Transaction Fee' });
  await button('Funding & Transaction').click();
  await fees().click();
  await button('Overview').click();
  await button('Funding & Transaction').click();
  await until(() => expect(fees().element().getAttribute('aria-checked')).toBe('true'));
});

test('sums of funding say so where they cover less than the range', async () => {
  await venue.pass(60_000); // as below
  await open();
  const total = (name: string) => page.getByText(name, { exact: true }).elements();
  await button('Funding & Transaction').click();
  await button('3M').click();
  await until(() => expect(total('Total Funding Fee · Last 30 days')).toHaveLength(1));
  await button('7D').click();
  await until(() => expect(total('Total Funding Fee')).toHaveLength(1));
});

test('while the month of a large account is on its way, its last week stands there by name', async () => {
  await venue.pass(60_000);
  const isOfWeek = (time: unknown) => Number(time) > clock.now() - 8 * DAY_MS;
  const paid = (time: number, usdc: string) => ({
    time,
    hash: '0x0',
    delta: { type: 'funding', coin: 'BTC', usdc, szi: '1', fundingRate: '0.0001' },
  });
  let pages = 0;
  answerFills(
    () => [],
    ({ startTime }) => {
      if (isOfWeek(startTime)) return [paid(clock.now() - DAY_MS, '-7')];
      if (pages++ > 0) return new Promise(() => {});
      return Array.from({ length: 500 }, (_, index) => paid(Number(startTime) + index, '-1'));
    },
  );
  await open();
  await button('Funding & Transaction').click();
  await venue.pass(2000);
  expect(page.getByText('7.00 USDC').elements()).toEqual([]);
  await venue.pass(2000);
  const total = page.getByText('Total Funding Fee · 7D', { exact: true });
  expect(total.element().parentElement!.textContent).toContain('-7.00 USDC');
});

test('trades that could not be read are there at once when a tap asks for them again', async () => {
  await venue.pass(60_000); // what the tests before have spent of the venue's allowance
  answerFills(() => new Response('', { status: 500 }));
  await open();
  await button('Symbol Analysis').click();
  await until(() => expect(button('Tap to reload').query()).not.toBeNull());
  answerFills(() => [trade()]);
  await button('Tap to reload').click();
  await venue.pass(1000);
  expect(page.getByText('BTCUSDC Perp').query()).not.toBeNull();
});

test('of trades that the venue no longer tells no sum and no day passes for whole', async () => {
  await venue.pass(60_000);
  const lately = (index: number) => clock.now() - index * 1000;
  answerFills(() =>
    Array.from({ length: 2000 }, (_, index) => trade({ tid: index + 1, time: lately(index) })),
  );
  await open();
  const note = page.getByText('Covers your ~2,000 most recent trades.');
  await button('More').click();
  await until(() => expect(note.elements()).toHaveLength(1));
  await button('Symbol Analysis').click();
  await until(() => expect(note.elements()).toHaveLength(2));
  await button('Detail').click();
  const days = page.getByRole('group');
  await until(() => expect(days.elements().length).toBeGreaterThan(2));
  expect(days.elements()[2]!.textContent).toMatch(/Trading Volume—$/);
});
