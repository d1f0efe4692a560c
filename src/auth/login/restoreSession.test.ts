import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appState } from '@/platform/appState';
import { restoreSession } from './restoreSession';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(appState, 'isActive').mockReturnValue(true);
  vi.spyOn(appState, 'subscribe').mockReturnValue(() => {});
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** A login client that has started without a network. */
function startOffline(token: string | null) {
  let isOnline = false;
  const answer = async () => {
    if (!isOnline) throw new Error('fetch failed: no network');
  };
  const client = {
    getAccessToken: vi.fn(async () => token),
    initialize: vi.fn(answer),
    user: { get: vi.fn(answer) },
  };
  return { client, end: restoreSession(client), goOnline: () => (isOnline = true) };
}

test('who started the app without a network is signed in once there is one', async () => {
  const { client, end, goOnline } = startOffline('token');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(client.user.get).not.toHaveBeenCalled();
  goOnline();
  await vi.advanceTimersByTimeAsync(30_000);
  expect(client.user.get).toHaveBeenCalledOnce();
  end();
});

test('a session that a sign-in brings meanwhile is left to that', async () => {
  const { client, end, goOnline } = startOffline(null);
  await vi.advanceTimersByTimeAsync(20_000);
  client.getAccessToken.mockResolvedValue('of the new user');
  goOnline();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(client.initialize).toHaveResolved();
  expect(client.user.get).not.toHaveBeenCalled();
  end();
});

test('it ends with whoever is signed in', async () => {
  const { client, end, goOnline } = startOffline('token');
  await vi.advanceTimersByTimeAsync(5000);
  end();
  goOnline();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(client.user.get).not.toHaveBeenCalled();
});
