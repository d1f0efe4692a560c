import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { fetchSpotFlags, peekSpotFlags, spotFlags } from './spotFlags';

beforeEach(() => {
  vi.useFakeTimers();
  queryClient.clear();
});
afterEach(() => vi.useRealTimers());

test('only what is exactly true is on', () => {
  const odd = { spotEnabled: 'true', unifiedNewUsers: 1, takerVolumeEnabled: 0 };
  expect(spotFlags({ ...odd, whatsNewRelease: '' } as never)).toEqual(spotFlags(undefined));
  expect(spotFlags({ spotEnabled: true, takerVolumeEnabled: false })).toMatchObject({
    spotEnabled: true,
    unifiedNewUsers: false,
    takerVolumeEnabled: false,
  });
});

test('one request serves everybody for a minute, and a failed one keeps the last answer', async () => {
  const get = vi.spyOn(api, 'GET');
  get.mockResolvedValue({ data: { spotEnabled: true }, response: new Response() } as never);
  await Promise.all([fetchSpotFlags(), fetchSpotFlags()]);
  vi.advanceTimersByTime(59_000);
  expect(await fetchSpotFlags()).toMatchObject({ spotEnabled: true });
  expect(get).toHaveBeenCalledTimes(1);

  get.mockRejectedValue(new Error('silent'));
  vi.advanceTimersByTime(1000);
  expect(peekSpotFlags()).toMatchObject({ spotEnabled: true });
  vi.advanceTimersByTime(1000);
  expect(peekSpotFlags()).toBeNull();
  const failed = fetchSpotFlags();
  await vi.runAllTimersAsync(); // it is tried once more
  expect(await failed).toBeNull();
  expect(queryClient.getQueryData(['hyperliquid', 'builder-fee'])).toEqual({ spotEnabled: true });
});
