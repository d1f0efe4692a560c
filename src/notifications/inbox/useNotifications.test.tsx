import { focusManager } from '@tanstack/react-query';
import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { useUnreadNotificationCount } from './useUnreadNotificationCount';

afterEach(() => {
  focusManager.setFocused(undefined);
  queryClient.clear();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const ROW = { id: 'a', type: 'trade.filled', title: '', body: '', createdAt: '', read: false };
const Bell = () => <p>{useUnreadNotificationCount(true)}</p>;

test('all who show notifications share one read every 20 seconds, and none in the background', async () => {
  vi.useFakeTimers();
  const get = vi
    .spyOn(api, 'GET')
    .mockImplementation(async () => ({ data: [ROW, { id: 'b', read: false }, null] }) as never);
  const screen = await render(<Bell />, { wrapper: AppQueryProvider });
  await vi.advanceTimersByTimeAsync(7000);
  await screen.rerender(
    <>
      <Bell />
      <Bell />
    </>,
  );
  expect(screen.container.textContent).toBe('11');
  await vi.advanceTimersByTimeAsync(53_500);
  expect(get).toHaveBeenCalledTimes(4);

  focusManager.setFocused(false);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(get).toHaveBeenCalledTimes(4);
});
