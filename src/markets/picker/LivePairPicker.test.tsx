import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, type Locator } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { SearchBox } from '@/ui/controls/SearchBox';
import { useSheetDrag } from '@/ui/sheets/useSheetDrag';
import { UnderlineTabs } from '@/ui/tabs/UnderlineTabs';
import { stage, takePictures, until } from '@/ui/testStage';
import { onScreenCoins } from '@/venue/market';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { sortAssets } from '../rows/sortAssets';
import { useLiveAssetRow } from '../rows/useLiveRow';
import { LivePairPicker } from './LivePairPicker';

// What runs with every drawing of a row, of the search box, of the tabs and of the picker itself.
vi.mock('../rows/useLiveRow', { spy: true });
vi.mock('@/ui/controls/SearchBox', { spy: true });
vi.mock('@/ui/tabs/UnderlineTabs', { spy: true });
vi.mock('@/ui/sheets/useSheetDrag', { spy: true });
vi.mock('../rows/sortAssets', { spy: true });

const venue = fakeBrowserVenue();
const { say, pass } = venue;

const MARKETS = Array.from({ length: 200 }, (_, index) => ({
  symbol: index === 0 ? 'BTC' : index === 1 ? 'xyz:SUPERLONGNAMEDMARKET' : `C${index}`,
  dex: index === 1 ? 'longdex' : '',
  name: 'Coin',
  szDecimals: 0,
  price: index === 1 ? '0.012345' : '100',
  change24hPct: '1',
  fundingRate: '',
  volume24h: String(1e9 - index),
  openInterest: '',
}));

let answer: () => Promise<unknown>;

beforeEach(() => {
  vi.clearAllMocks();
  queryClient.clear();
  answer = async () => ({ data: MARKETS, response: new Response() });
  vi.spyOn(api, 'GET').mockImplementation((() => answer()) as never);
});

const picker = (open: boolean) => (
  <AppQueryProvider>
    <LivePairPicker open={open} current="BTC" onClose={() => {}} onSelect={() => {}} />
  </AppQueryProvider>
);

const mids = (changes: Record<string, string>) => say('allMids', { mids: changes });

test('a price that moves draws its own row, and a closed picker follows none', async () => {
  const screen = await stage(picker(false));
  await pass(2000);
  expect(sortAssets).not.toHaveBeenCalled();
  expect(api.GET).not.toHaveBeenCalled();
  expect(venue.subscriptions('allMids')).toEqual([]);

  await act(() => screen.rerender(picker(true)));
  // The list is told its size by the browser, which takes its own time.
  await until(() => expect(onScreenCoins.heldCoins()[0]).toBe('BTC'));
  expect(onScreenCoins.heldCoins().length).toBeLessThan(15);

  mids(Object.fromEntries(MARKETS.map(({ symbol }) => [symbol, '100'])));
  await pass(1000);
  vi.clearAllMocks();
  mids({ BTC: '101', C150: '500' });
  await pass(1000);
  expect(page.getByRole('button', { name: 'BTC/USDC' }).query()?.textContent).toContain('101');
  expect(vi.mocked(useLiveAssetRow).mock.calls.map(([{ symbol }]) => symbol)).toEqual(['BTC']);
  for (const part of [SearchBox, UnderlineTabs, useSheetDrag, sortAssets]) {
    expect(part).not.toHaveBeenCalled();
  }

  await act(() => screen.rerender(picker(false)));
  await pass(5000);
  expect(onScreenCoins.heldCoins()).toEqual([]);
  expect(page.getByRole('searchbox').query()).toBeNull();
});

test('a list that is late shows its shape, and one that cannot be read a way to ask again', async () => {
  answer = async () => {
    throw new TypeError('Failed to fetch');
  };
  await stage(picker(true));
  const seen = (locator: Locator) => until(() => expect(locator.query()).not.toBeNull());
  await seen(page.getByLabelText('Loading'));
  await pass(13_000);
  await seen(page.getByText('Tap to reload'));
  answer = async () => ({ data: MARKETS, response: new Response() });
  await act(() => page.getByText('Tap to reload').click());
  await seen(page.getByRole('button', { name: 'BTC/USDC' }));
  await act(() => page.getByRole('button', { name: 'All', exact: true }).click());
  await seen(page.getByRole('button', { name: 'SUPERLONGNAMEDMARKET/USDC' }));
  await takePictures('picker');
});
