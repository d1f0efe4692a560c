/*
 * Draws the banner hook in a browser with a faked backend summary and a fake venue, and checks
 * both its answer and how many reads of the fills that cost. `expectBanner` carries each case
 * through: it sets the answers, renders, lets time pass and compares. What is known of the account
 * beforehand is published by the test itself.
 */
import { QueryObserver } from '@tanstack/react-query';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { publishAccountTraded, resetAccountTradedView } from '@/auth/profile/accountTraded';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { fillHistoryQuery } from '@/portfolio/fills/fillHistory';
import { until } from '@/ui/testStage';
import { sentFill } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import type { HomeBannerKind } from './homeBannerKind';
import { useHomeBanner } from './useHomeBanner';

const WALLET = `0x${'ab'.repeat(20)}`;
const venue = fakeBrowserVenue();

beforeEach(() => {
  // The cache and the published view outlive a test. An answer left from one would save the next
  // its read and spoil the count.
  queryClient.clear();
  resetAccountTradedView();
});

/**
 * The hook returns a plain string, which React draws as text.
 */
const Banner = () => useHomeBanner();

/** Draws the banner and waits for what it comes to. */
async function expectBanner(
  kind: HomeBannerKind,
  reads: number,
  summary: object,
  fills: () => unknown = () => [],
) {
  vi.spyOn(api, 'GET').mockResolvedValue({ data: summary, response: new Response() } as never);
  venue.answerWith(fills);
  const session = { status: 'authenticated', mode: 'privy', walletAddress: WALLET };
  const { container } = await render(
    <AuthContext value={session as AuthContextValue}>
      <AppQueryProvider>
        <Banner />
      </AppQueryProvider>
    </AuthContext>,
  );
  await venue.pass(3000);
  await until(() => {
    expect(container.textContent).toBe(kind);
    expect(venue.reads('userFills')).toHaveLength(reads);
  });
}

test('whether the user has traded is asked of the venue when nothing else tells', () =>
  expectBanner('enterCode', 1, { lifetimeVolume: '0' }));

// An invited user's code entry is closed, so the fills query stays disabled and costs 0 reads. The
// failing venue is asked twice, and the answer then remains null, which gives 'invite'.
test.each([
  ['has traded', 1, {}, () => [sentFill()]],
  ['was invited by somebody', 0, { referredBy: 'ANN' }, () => []],
  ['cannot be told about', 2, {}, () => new Response('', { status: 500 })],
])('who %s is asked to invite friends', (_, reads, summary, fills) =>
  expectBanner('invite', reads, { lifetimeVolume: '0', ...summary }, fills),
);

test('what another page knows of the account saves the read', async () => {
  publishAccountTraded(WALLET, false);
  await expectBanner('enterCode', 0, { lifetimeVolume: '0' });
});

test('it leaves the trades readable for other pages', async () => {
  venue.answerWith(() => []);
  publishAccountTraded(WALLET, true);
  const trades = fillHistoryQuery(WALLET);
  const page = new QueryObserver(queryClient, trades);
  const leave = page.subscribe(() => {});
  // The one read belongs to `page`; the banner's own query is disabled, as the account is known to
  // have traded.
  await expectBanner('invite', 1, { lifetimeVolume: '0' });
  // Both share one cache entry, so this read would fail if the disabled banner had left it without
  // a working query function.
  void queryClient.invalidateQueries({ queryKey: trades.queryKey });
  await venue.pass(3000);
  expect(page.getCurrentResult()).toMatchObject({ status: 'success', isFetching: false });
  leave();
});
