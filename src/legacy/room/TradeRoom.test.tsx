import { ExpoRoot, router, Stack } from 'expo-router';
import { act, type ComponentType } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { SAMPLE_POSITION } from '@/core/preview/fixtureRows';
import { stage, takePictures } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { ChartView } from '../chart/ChartView';
import { TicketContext } from '../opening/useTicket';
import { useHip3Meta } from './notices/useHip3Meta';
import { TradeRoom } from './TradeRoom';
import { marketTradersFixture } from './traders/marketTradersFixture';

vi.mock('../chart/ChartView', { spy: true });
vi.mock('./notices/useHip3Meta', { spy: true });

const venue = fakeBrowserVenue();
const { pass, say } = venue;

const BTC = {
  symbol: 'BTC',
  name: 'Bitcoin',
  szDecimals: 5,
  price: '64000',
  change24hPct: '-1.5',
  fundingRate: '0.0000125',
  openInterest: '340000000',
  volume24h: '1000000000',
  high24h: '65000',
  low24h: '63000',
};

const screens: Record<string, ComponentType> = {
  './_layout.tsx': () => (
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <TicketContext value={{ openTicket() {}, openManage() {} }}>
          <Stack screenOptions={{ headerShown: false }} />
        </TicketContext>
      </AppQueryProvider>
    </AuthContext>
  ),
  './market/[symbol].tsx': TradeRoom,
  './trade.tsx': () => null,
};
const files = Object.assign((file: string) => ({ default: screens[file] }), {
  keys: () => Object.keys(screens),
  resolve: (file: string) => file,
  id: 'test',
});

/** By path; a failure where there is none. */
let answers: Partial<Record<string, unknown>>;

beforeEach(() => {
  queryClient.clear();
  answers = { '/v1/markets/{symbol}': BTC, '/v1/markets': [BTC] };
  vi.spyOn(api, 'GET').mockImplementation((async (path: string) => {
    const data = answers[path];
    if (data instanceof Promise) return data;
    return { data, ...(data === undefined && { error: {} }), response: new Response() };
  }) as never);
});

async function enter(symbol = 'BTC') {
  await stage(<ExpoRoot context={files as never} location={`/market/${symbol}`} />);
  await pass(2000);
}
const button = (name: string) => page.getByRole('button', { name, exact: true });
async function tap(name: string) {
  await act(() => button(name).click());
  await pass(1000);
}

test('only what is looked at is followed, and nothing under another page', async () => {
  const open = () =>
    venue.openSubscriptions().map((text) => (JSON.parse(text) as { type: string }).type);
  await enter();
  const chart = open();
  expect(chart).toContain('candle');
  expect(chart).not.toContain('l2Book');
  await tap('Book');
  expect(open()).toContain('l2Book');
  expect(open()).not.toContain('candle');
  await tap('Trades');
  expect(open()).toContain('trades');
  expect(open()).not.toContain('l2Book');

  act(() => router.push('/trade'));
  await pass(3000);
  expect(open()).not.toContain('trades');
  expect(open()).not.toContain('activeAssetCtx');
});

test('a price that moves is drawn, and the chart is not', async () => {
  await enter();
  await pass(3000); // until the chart has loaded
  vi.mocked(ChartView).mockClear();
  say('activeAssetCtx', { coin: 'BTC', ctx: { markPx: '66000', prevDayPx: '60000' } });
  await pass(500);
  // The day's highest price as well: the backend's answer is older.
  expect(page.getByText('$66,000.00').all()).toHaveLength(4);
  await expect.element(page.getByText('+10.00%')).toBeVisible();
  expect(ChartView).not.toHaveBeenCalled();
});

test.each([
  ['Orders', '/v1/orders', 'No working orders in BTC.'],
  ['Position', '/v1/positions', 'No position in BTC. Use Short / Long below to open one.'],
])('%s: what could not be read is not called none', async (tab, path, none) => {
  delete answers[path];
  await enter();
  await tap(tab);
  await pass(2000);
  await expect.element(page.getByText("Data didn't load — try again.")).toBeVisible();
  expect(page.getByText(none).query()).toBeNull();
  answers[path] = [];
  await tap('Try again');
  await expect.element(page.getByText(none)).toBeVisible();
});

test('a stop that the backend remembers, and the venue has no more, protects nothing', async () => {
  answers['/v1/positions'] = [{ ...SAMPLE_POSITION, id: '7', symbol: 'BTC', stopLoss: '60000' }];
  venue.answerWith(({ type }) => (type === 'frontendOpenOrders' ? [] : {}));
  await enter();
  await tap('Position');
  await pass(5000);
  await expect.element(page.getByText('Liq. price')).toBeVisible();
  expect(page.getByText('Stop loss').query()).toBeNull();
});

test('traders can be narrowed down to those whom the user follows', async () => {
  const traders = marketTradersFixture('BTC', 64_000);
  const [, followed] = traders.traders;
  answers['/v1/markets/{symbol}/traders'] = traders;
  answers['/v1/follows'] = { wallets: [followed!.wallet] };
  await enter();
  const rows = page.getByRole('switch');
  expect(rows.all()).toHaveLength(14);
  await tap('✓ Verified');
  expect(rows.all()).toHaveLength(5);
  await tap('Following');
  expect(rows.all()).toHaveLength(1);
});

test('a market that loads, that failed, and that nobody knows', async () => {
  let answer!: (reply: unknown) => void;
  answers = {
    '/v1/markets/{symbol}': new Promise((resolve) => {
      answer = resolve;
    }),
  };
  await enter('NOPE');
  await expect.element(page.getByLabelText('Loading NOPE')).toBeVisible();
  await takePictures('room-loading');

  answer({ error: {}, response: new Response() });
  delete answers['/v1/markets/{symbol}'];
  await pass(2000);
  await expect.element(page.getByText("NOPE didn't load — try again.")).toBeVisible();

  // It stays while it is tried again.
  answers['/v1/markets/{symbol}'] = new Promise((resolve) => {
    answer = resolve;
  });
  await tap('Try again');
  await expect.element(page.getByText("NOPE didn't load — try again.")).toBeVisible();
  const error = { code: 'NOT_FOUND', message: 'This market was not found.', retryable: false };
  answer({ error: { error } });
  await pass(2000);
  await expect.element(page.getByText('There is no market NOPE.')).toBeVisible();
  await tap('Back to markets');
  expect(page.getByText('There is no market NOPE.').query()).toBeNull();
});

test("a builder's market says whose it is, and when it opens", async () => {
  const meta = { dex: 'xyz', deployer: `0x${'12ab'.repeat(10)}`, session: 'closed' };
  const opensAt = Date.UTC(2026, 5, 12, 13, 30);
  vi.mocked(useHip3Meta).mockReturnValue({ ...meta, opensAt });
  await enter();
  await expect.element(page.getByText('Market closed · opens 13:30 UTC')).toBeVisible();
  await expect.element(page.getByText('Orders queue and fill on open (13:30 UTC).')).toBeVisible();
  await takePictures('room-closed');
  await tap('Deployer risk');
  await expect.element(page.getByText('0x12ab12ab…12ab')).toBeVisible();
  await takePictures('room-deployer');
  await tap('Close sheet');

  vi.mocked(useHip3Meta).mockReturnValue({ ...meta, session: 'gap' });
  await tap('Book');
  act(() => router.setParams({ symbol: 'ETH' }));
  await pass(1000);
  await expect.element(page.getByText(/^Weekend gap/)).toBeVisible();
  expect(page.getByText(/^Orders queue/).query()).toBeNull();
  await takePictures('room-gap');
});
