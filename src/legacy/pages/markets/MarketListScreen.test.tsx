import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { useLiveAssetRow } from '@/markets/rows/useLiveRow';
import { stage, takePictures, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { MarketListScreen } from './MarketListScreen';

// It runs with every drawing of a row.
vi.mock('@/markets/rows/useLiveRow', { spy: true });

const { say, pass } = fakeBrowserVenue();

const MARKETS = Array.from({ length: 300 }, (_, index) => ({
  symbol: `C${index}`,
  name: 'Coin',
  szDecimals: 0,
  price: '0.0179',
  change24hPct: '1',
  fundingRate: '0.0000125',
  volume24h: String(1e9 - index),
}));

const screen = (
  <AppQueryProvider>
    <MarketListScreen />
  </AppQueryProvider>
);
const market = (symbol: string) => page.getByRole('button', { name: symbol, exact: true });
const drawn = () => vi.mocked(useLiveAssetRow).mock.calls.map(([{ symbol }]) => symbol);

beforeEach(() => queryClient.clear());

test('of 300 markets only those near the view exist, and a price draws its own row', async () => {
  answerReads({ '/v1/markets': MARKETS });
  await stage(screen);
  await until(() => expect(market('C0').query()).not.toBeNull());
  await pass(5000);
  const known = new Set(drawn());
  expect(known.size).toBeLessThan(120);
  vi.mocked(useLiveAssetRow).mockClear();
  say('allMids', { mids: { C3: '0.0181' } });
  await pass(1000);
  expect(drawn().filter((symbol) => known.has(symbol))).toEqual(['C3']);
  expect(market('C3').element().textContent).toContain('$0.018100');
});

test('a list that could not be read is not an empty one', async () => {
  answerReads({});
  await stage(screen);
  await takePictures('markets-loading');
  const retry = page.getByRole('button', { name: 'Try again' });
  await until(() => expect(retry.query()).not.toBeNull());
  await takePictures('markets-failed');
  answerReads({ '/v1/markets': [] });
  await act(() => retry.click());
  await until(() => expect(page.getByText('No assets').query()).not.toBeNull());
});
