import { MutationObserver, onlineManager } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CONNECTIVITY_KEY, isBackendReachable } from '../backend/connectivity';
import { queryClient } from './queryClient';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  onlineManager.setOnline(true);
  queryClient.clear();
  vi.useRealTimers();
});

test('an action tapped offline fails at once, and nothing goes out when the browser is back', async () => {
  onlineManager.setOnline(false);
  const send = vi.fn(async () => {
    throw new TypeError('Failed to fetch');
  });
  const action = new MutationObserver(queryClient, { mutationFn: send });
  await expect(action.mutate()).rejects.toThrow('Failed to fetch');
  onlineManager.setOnline(true);
  await vi.runAllTimersAsync();
  expect(send).toHaveBeenCalledTimes(1);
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
