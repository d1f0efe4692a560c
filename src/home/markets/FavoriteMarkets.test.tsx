import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import { stage, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { FavoriteMarkets } from './FavoriteMarkets';
import { FIRST_MARKETS_VIEW } from './marketsView';

const venue = fakeBrowserVenue();
const get = vi.spyOn(api, 'GET');
const BTC = { symbol: 'BTC', name: 'Bitcoin', szDecimals: 5, price: '100', volume24h: '1' };

beforeEach(() => {
  queryClient.clear();
  useWatchlist.setState({ symbols: new Set(['BTC']) });
  get.mockResolvedValue({ data: [BTC], response: new Response() } as never);
});

test('a search without a match says so, also while the list could not be read again', async () => {
  const view = { ...FIRST_MARKETS_VIEW, segment: 'favorites' } as const;
  const favorites = (query: string) => (
    <AppQueryProvider>
      <FavoriteMarkets view={{ ...view, query }} onChange={() => {}} />
    </AppQueryProvider>
  );
  const { rerender } = await stage(favorites(''));
  await until(() => expect(page.getByRole('button', { name: 'BTC/USDC' }).query()).not.toBeNull());
  get.mockRejectedValue(new TypeError('Failed to fetch'));
  void queryClient.refetchQueries({ queryKey: queryKeys.markets });
  await venue.pass(15_000);
  await rerender(favorites('zz'));
  await until(() => expect(page.getByText('No markets match.').query()).not.toBeNull());
});
