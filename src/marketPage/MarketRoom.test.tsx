import { ExpoRoot, router, Stack, useLocalSearchParams } from 'expo-router';
import { act, type ComponentType } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { QelChart } from '@/chart/view/QelChart';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { fmtQty, fmtUsdcAmt } from '@/lib/priceFormat';
import { stage } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { MarketRoom } from './MarketRoom';

// What runs with every drawing of the chart, of half a row of the book, and of a row of the tape.
vi.mock('@/chart/view/QelChart', { spy: true });
vi.mock('@/lib/priceFormat', { spy: true });

const venue = fakeBrowserVenue();
const { pass, say } = venue;
const ETH = { symbol: 'ETH', name: 'Ethereum', szDecimals: 4, price: '100', change24hPct: '1' };

const screens: Record<string, ComponentType> = {
  './_layout.tsx': () => (
    <AuthContext value={{ status: 'signedOut' } as never as AuthContextValue}>
      <AppQueryProvider>
        <Stack screenOptions={{ headerShown: false }} />
      </AppQueryProvider>
    </AuthContext>
  ),
  './index.tsx': function Eth() {
    return <MarketRoom symbol="ETH" {...useLocalSearchParams<{ seg?: string }>()} />;
  },
  './other.tsx': () => null,
};
const files = Object.assign((file: string) => ({ default: screens[file] }), {
  keys: () => Object.keys(screens),
  resolve: (file: string) => file,
  id: 'test',
});

beforeEach(() => {
  vi.spyOn(api, 'GET').mockImplementation((async (path: string) => ({
    data: path === '/v1/markets/{symbol}' ? ETH : [ETH],
    response: new Response(),
  })) as never);
});

const open = () =>
  venue.openSubscriptions().map((text) => {
    const { type, interval = '' } = JSON.parse(text) as { type: string; interval?: string };
    return type + interval;
  });

async function tap(name: string) {
  await act(() => page.getByRole('button', { name, exact: true }).click());
  await pass(1000);
}

beforeEach(async () => {
  await stage(<ExpoRoot context={files as never} location="/" />);
  await pass(3000);
});

test('only what is looked at is followed, and nothing under another page', async () => {
  const kept = ['activeAssetCtx', 'allMids'];
  const always = [...kept, 'candle15m', 'candle1d', 'trades'];
  const book = ['bbo', 'l2', 'l2'];
  expect(open()).toEqual([...always, ...book, 'l2Book'].sort());
  await tap('Depth');
  expect(open()).toEqual([...always, ...book].sort());
  await tap('Trades');
  expect(open()).toEqual(always);

  act(() => router.push('/other'));
  await pass(3000);
  expect(open()).toEqual(kept);
  act(() => router.back());
  await pass(3000);
  expect(open()).toEqual(always);
});

test('what changes is drawn, and the chart is not', async () => {
  const level = (px: number, sz: number) => ({ px: String(px), sz: String(sz) });
  const tellBook = async (lastAsk: number) => {
    const bids = [level(99, 10), level(98, 10)];
    say('l2Book', { coin: 'ETH', levels: [bids, [level(101, 1), level(102, lastAsk)]] });
    await pass(500);
  };
  const tellTrade = async (tid: number) => {
    say('trades', [{ coin: 'ETH', side: 'B', px: '100', sz: '1', time: 1e12 + tid, tid }]);
    await pass(500);
  };
  await tellTrade(1);
  await tellBook(1);
  vi.clearAllMocks();
  await tellBook(2);
  expect(fmtUsdcAmt).toHaveBeenCalledTimes(1);
  await pass(3000);
  expect(fmtUsdcAmt).toHaveBeenCalledTimes(1);

  await tap('Trades');
  vi.mocked(fmtQty).mockClear();
  await tellTrade(2);
  expect(fmtQty).toHaveBeenCalledTimes(1);
  expect(QelChart).not.toHaveBeenCalled();
});

test('a buyer is told from a seller without the colour', async () => {
  await tap('Trades');
  const trade = { coin: 'ETH', sz: '1', time: 1e12 };
  say('trades', [
    { ...trade, side: 'B', px: '101', tid: 1 },
    { ...trade, side: 'A', px: '99', tid: 2 },
  ]);
  await pass(500);
  await expect.element(page.getByText(/^101.* ↑$/)).toBeVisible();
  await expect.element(page.getByText(/^99.* ↓$/)).toBeVisible();
});

test('a segment that a link names is scrolled to once', async () => {
  const rowTop = () =>
    page.getByRole('button', { name: 'Depth' }).element().getBoundingClientRect().top;
  const top = rowTop();
  act(() => router.setParams({ seg: 'trades' }));
  await pass(1000);
  expect(rowTop()).toBeLessThan(top - 200);
  await tap('Info');
  await tap('Price');
  expect(rowTop()).toBe(top);
});
