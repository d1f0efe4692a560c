import { afterEach, expect, test, vi } from 'vitest';
import { appState } from '@/platform/appState';
import { createSandboxLogin } from './sandboxLoginClient';

vi.mock('@/platform/tabStore', () => ({ tabStore: { get: async () => 'token' } }));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('who reloads the page without a network is signed in once there is one', async () => {
  vi.useFakeTimers();
  vi.spyOn(appState, 'isActive').mockReturnValue(true);
  vi.spyOn(appState, 'subscribe').mockReturnValue(() => {});
  const fetch = vi.fn(async (): Promise<Response> => {
    throw new TypeError('Failed to fetch');
  });
  vi.stubGlobal('fetch', fetch);
  const { store } = createSandboxLogin();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(store.getState()).toEqual({ ready: false, session: null });

  const session = { token: 'token', user: { id: 'ann' }, wallets: [] };
  fetch.mockImplementation(async () => Response.json(session));
  await vi.advanceTimersByTimeAsync(30_000);
  expect(store.getState()).toEqual({ ready: true, session });
  const asked = fetch.mock.calls.length;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(fetch).toHaveBeenCalledTimes(asked);
});
