import { MutationObserver, onlineManager } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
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
