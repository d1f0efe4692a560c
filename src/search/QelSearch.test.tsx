import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { searchAssets } from '@/markets/names/searchAssets';
import { stage, takePictures, until } from '@/ui/testStage';
import { onScreenCoins } from '@/venue/market';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelSearch } from './QelSearch';

const { push } = vi.hoisted(() => ({ push: vi.fn() }));
vi.mock('expo-router', () => ({
  router: { push },
  useRouter: () => ({ canGoBack: () => false, replace: () => {} }),
  useLocalSearchParams: () => ({}),
}));
vi.mock('@/markets/names/searchAssets', { spy: true });

const { pass } = fakeBrowserVenue();

const MARKETS = ['BTC', 'ETH', 'SOL', 'DOGE', 'SUI', 'ARB', 'xyz:SUPERLONGNAMEDMARKET'].map(
  (symbol, index) => ({
    symbol,
    dex: symbol.includes(':') ? 'xyz' : '',
    name: symbol,
    szDecimals: 0,
    maxLeverage: 40,
    price: '100',
    change24hPct: '1',
    fundingRate: '',
    volume24h: String(1e9 - index),
    openInterest: '',
  }),
);

let answer: () => Promise<unknown>;

beforeEach(() => {
  vi.clearAllMocks();
  localStorage.clear();
  queryClient.clear();
  answer = async () => ({ data: MARKETS, response: new Response() });
  vi.spyOn(api, 'GET').mockImplementation(((path: string) =>
    path === '/v1/markets' ? answer() : new Promise(() => {})) as never);
});

const search = () =>
  stage(
    <AppQueryProvider>
      <QelSearch />
    </AppQueryProvider>,
  );
const field = page.getByRole('searchbox');
const seen = (name: string) =>
  until(() => expect(page.getByRole('button', { name, exact: true }).query()).not.toBeNull());
/** As fast as somebody types, in the time of the test. */
async function type(text: string) {
  for (let length = 1; length <= text.length; length++) {
    await act(() => field.fill(text.slice(0, length)));
    await pass(30);
  }
}

test('a word typed without a pause is searched for once, and its rows alone have live prices', async () => {
  await search();
  await seen('BTC/USDC');
  const followed = (coins: string[]) =>
    until(() => expect(onScreenCoins.heldCoins()).toEqual(coins));
  await followed(['BTC', 'ETH', 'SOL', 'DOGE', 'SUI']);
  await type('bitcoin');
  await pass(60);
  await seen('BTC/USDC Perp');
  expect(searchAssets).toHaveBeenCalledTimes(1);
  await followed(['BTC']);
  await type('long');
  await seen('SUPERLONGNAMEDMARKET/USDC Perp');
  await takePictures('found');
});

test('the search key opens what the field says, not what was found for less of it', async () => {
  await search();
  await seen('BTC/USDC');
  await act(() => field.fill('eth'));
  await act(() => userEvent.keyboard('{Enter}'));
  expect(push.mock.calls.map(([{ params }]) => params)).toEqual([{ symbol: 'ETH' }]);
});

test('without the list of markets functions are found, and the list can be asked for again', async () => {
  answer = async () => {
    throw new TypeError('Failed to fetch');
  };
  await search();
  await act(() => field.fill('alert'));
  await seen('Price Alerts');
  await act(() => field.fill('btc'));
  await pass(13_000);
  await seen('Tap to reload');
  expect(page.getByText('Nothing matches').query()).toBeNull();
  await pass(1000); // it fades in
  await takePictures('failed');
  answer = async () => ({ data: MARKETS, response: new Response() });
  await act(() => page.getByText('Tap to reload').click());
  await seen('BTC/USDC Perp');
  await act(() => field.fill('zzz'));
  await until(() => expect(page.getByText('Nothing matches “zzz”.').query()).not.toBeNull());
  await act(() => field.fill('z'.repeat(90)));
  await until(() => {
    const line = page.getByText('Nothing matches “zzzz').element().getBoundingClientRect();
    expect(line.right).toBeLessThanOrEqual(window.innerWidth);
  });
});
