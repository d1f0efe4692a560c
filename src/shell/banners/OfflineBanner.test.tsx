import { QueryClientProvider } from '@tanstack/react-query';
import { View } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { ChartSheet } from '@/chart/sheet/ChartSheet';
import { queryClient } from '@/core/cache/queryClient';
import { TradeBar } from '@/marketPage/frame/TradeBar';
import { stage } from '@/ui/testStage';
import { connection } from '@/venue/connection/connection';
import { OfflineBanner } from './OfflineBanner';
import { useBackendOnline } from './useBackendOnline';

afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

function Backend() {
  return useBackendOnline() ? 'backend online' : 'backend offline';
}

test.each([
  ['stand still, though the backend is well', true, 'online', ['Prices paused']],
  ['move, though the backend is not', false, 'offline', []],
])('the strip tells of prices alone: they %s', async (_, isStale, backend, shown) => {
  const status = backend === 'online' ? 200 : 503;
  vi.stubGlobal('fetch', async () => new Response(null, { status }));
  vi.spyOn(connection.feedHealth, 'isStale').mockReturnValue(isStale);
  await stage(
    <QueryClientProvider client={queryClient}>
      <OfflineBanner>
        <Backend />
      </OfflineBanner>
    </QueryClientProvider>,
  );
  // Only then could the strip have anything to say of the backend.
  await expect.element(page.getByText(`backend ${backend}`)).toBeInTheDocument();
  const strips = page.getByRole('status').elements();
  expect(strips.map((strip) => strip.textContent)).toEqual(shown);
});

const ROW_OF_TABS = 49;

test.each([
  ['of a market', <TradeBar key="bar" buy="Long" sell="Short" onTrade={() => undefined} />],
  [
    'of the Trade tab',
    <View key="tab" style={{ flex: 1, marginBottom: ROW_OF_TABS }}>
      <ChartSheet
        coin="BTC"
        tradesSymbol="BTC"
        label="BTCUSDC Perpetual Chart"
        target={() => 200}
        onOpenFull={() => undefined}
      />
    </View>,
  ],
])('it lies on none of the buttons at the foot %s', async (_, foot) => {
  vi.stubGlobal('fetch', async () => new Response(null));
  vi.spyOn(connection.feedHealth, 'isStale').mockReturnValue(true);
  await stage(
    <QueryClientProvider client={queryClient}>
      <OfflineBanner>
        <View style={{ flex: 1, justifyContent: 'flex-end' }}>{foot}</View>
      </OfflineBanner>
    </QueryClientProvider>,
  );
  const place = (role: 'status' | 'button') =>
    page.getByRole(role).first().element().getBoundingClientRect();
  await expect.poll(() => place('status').bottom).toBeLessThan(place('button').top);
});
