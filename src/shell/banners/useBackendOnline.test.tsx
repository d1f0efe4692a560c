import { focusManager, QueryClientProvider } from '@tanstack/react-query';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { queryClient } from '@/core/cache/queryClient';
import { appState } from '@/platform/appState';
import { useBackendOnline } from './useBackendOnline';

let answer: () => Promise<Response>;
let setAppActive: (active: boolean) => void;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  focusManager.setFocused(true);
  vi.stubGlobal('fetch', () => answer());
  vi.spyOn(appState, 'subscribe').mockImplementation((listener) => {
    setAppActive = listener;
    return () => {};
  });
});
afterEach(() => {
  queryClient.clear();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

function Online() {
  return useBackendOnline() ? 'online' : 'offline';
}

const show = async () =>
  render(
    <QueryClientProvider client={queryClient}>
      <Online />
    </QueryClientProvider>,
  );

const unreachable = () => Promise.reject(new TypeError('Failed to fetch'));
const answering = (status: number) => async () => new Response(null, { status });

test('silence counts as offline after ten seconds, and the first good answer ends it', async () => {
  answer = unreachable;
  const screen = await show();
  await vi.advanceTimersByTimeAsync(1000 + 9900);
  expect(screen.container.textContent).toBe('online');
  await vi.advanceTimersByTimeAsync(200);
  expect(screen.container.textContent).toBe('offline');
  answer = answering(200);
  await vi.advanceTimersByTimeAsync(6000);
  expect(screen.container.textContent).toBe('online');
});

test('a backend that answers badly is offline at once', async () => {
  answer = answering(503);
  const screen = await show();
  await vi.advanceTimersByTimeAsync(10);
  expect(screen.container.textContent).toBe('offline');
});

test('coming back to the app forgives the silence before', async () => {
  answer = unreachable;
  const screen = await show();
  await vi.advanceTimersByTimeAsync(12_000);
  expect(screen.container.textContent).toBe('offline');
  setAppActive(true);
  await vi.advanceTimersByTimeAsync(9000);
  expect(screen.container.textContent).toBe('online');
  await vi.advanceTimersByTimeAsync(9000);
  expect(screen.container.textContent).toBe('offline');
});
