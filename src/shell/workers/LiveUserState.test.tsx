import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { accountTradedFor, useAccountTradedView } from '@/auth/profile/accountTraded';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { connection } from '@/venue/connection/connection';
import type { AccountEvent } from '@/venue/connection/userEvents';
import { LiveUserState } from './LiveUserState';

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test('ten fills are one request to the backend, and each list is read again in its time', async () => {
  vi.useFakeTimers();
  const log: string[] = [];
  const start = Date.now();
  const note = (what: unknown) => log.push(`${Date.now() - start} ${String(what)}`);
  vi.spyOn(api, 'POST').mockImplementation(async (path) => {
    note(path);
    throw new TypeError('no network');
  });
  vi.spyOn(queryClient, 'invalidateQueries').mockImplementation(async (filters) => {
    note(filters?.queryKey);
  });
  const end = vi.fn();
  let tell!: (event: AccountEvent) => void;
  vi.spyOn(connection, 'subscribeUserEvents').mockImplementation((_, listener) => {
    tell = listener;
    return end;
  });

  const screen = await render(
    <AuthContext value={{ walletAddress: '0xAA' } as AuthContextValue}>
      <LiveUserState />
    </AuthContext>,
  );
  tell({ kind: 'order', coins: null, data: [] });
  expect(accountTradedFor(useAccountTradedView.getState(), '0xaa')).toBeNull();
  for (let fill = 0; fill < 10; fill += 1) tell({ kind: 'fill', coins: null, data: [] });
  expect(accountTradedFor(useAccountTradedView.getState(), '0xaa')).toBe(true);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(log).toEqual([
    '400 /v1/positions/converge',
    '400 positions',
    '400 orders',
    '400 portfolio',
    '3400 positions',
    '3400 orders',
    '12000 notifications',
  ]);

  tell({ kind: 'fill', coins: null, data: [] });
  await screen.unmount();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(log).toHaveLength(7);
  expect(end).toHaveBeenCalledOnce();
});
