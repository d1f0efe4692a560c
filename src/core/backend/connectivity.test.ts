import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { queryClient } from '../cache/queryClient';
import { CONNECTIVITY_KEY, isBackendReachable } from './connectivity';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  queryClient.clear();
  vi.useRealTimers();
});

test('the backend stays unreachable while a failed probe is tried again', async () => {
  let isUp = false;
  const probe = () =>
    queryClient.fetchQuery({
      queryKey: CONNECTIVITY_KEY,
      staleTime: 0,
      queryFn: async () => {
        await new Promise((resolve) => setTimeout(resolve, 10));
        if (!isUp) throw new Error('unreachable');
        return true;
      },
    });
  const isReachable = () => isBackendReachable(queryClient.getQueryState(CONNECTIVITY_KEY));

  expect(isReachable()).toBe(true);
  probe().catch(() => {});
  await vi.runAllTimersAsync();
  expect(isReachable()).toBe(false);

  // The phone finds out that its date was wrong.
  vi.setSystemTime(Date.now() - 86_400_000);
  isUp = true;
  const second = probe();
  expect(queryClient.getQueryState(CONNECTIVITY_KEY)?.status).toBe('pending');
  expect(isReachable()).toBe(false);
  await vi.runAllTimersAsync();
  await second;
  expect(isReachable()).toBe(true);

  queryClient.setQueryData(CONNECTIVITY_KEY, false);
  expect(isReachable()).toBe(false);
});
