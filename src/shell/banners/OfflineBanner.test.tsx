import { QueryClientProvider } from '@tanstack/react-query';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { queryClient } from '@/core/cache/queryClient';
import { stage } from '@/ui/testStage';
import { connection } from '@/venue/connection/connection';
import { OfflineBanner } from './OfflineBanner';

afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

test.each([
  ['stand still, though the backend is well', true, 200, ['Prices paused']],
  ['move, though the backend is not', false, 503, []],
])('the strip tells of prices alone: they %s', async (_, isStale, health, shown) => {
  vi.stubGlobal('fetch', async () => new Response(null, { status: health }));
  vi.spyOn(connection.feedHealth, 'isStale').mockReturnValue(isStale);
  await stage(
    <QueryClientProvider client={queryClient}>
      <OfflineBanner>{null}</OfflineBanner>
    </QueryClientProvider>,
  );
  const strips = page.getByRole('status').elements();
  expect(strips.map((strip) => strip.textContent)).toEqual(shown);
});
