import { QueryClientProvider } from '@tanstack/react-query';
import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { queryClient } from '@/core/cache/queryClient';
import { useProvisionAgent } from './useProvisionAgent';

const provisionAgent = vi.hoisted(() => vi.fn());
vi.mock('./provisionAgent', () => ({ provisionAgent }));

const auth = { status: 'unauthenticated', mode: 'privy', walletLinked: true } as AuthContextValue;

test('one screen provisions once at a time, and again after a failure', async () => {
  const { result } = await renderHook(useProvisionAgent, {
    wrapper: ({ children }) => (
      <QueryClientProvider client={queryClient}>
        <AuthContext value={auth}>{children}</AuthContext>
      </QueryClientProvider>
    ),
  });
  let fail!: (error: Error) => void;
  provisionAgent.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
  const first = result.current.ensure();
  expect(await result.current.ensure()).toBe('pending');
  fail(new Error('no money yet'));
  await expect(first).rejects.toThrow('no money yet');
  provisionAgent.mockResolvedValueOnce('approved');
  expect(await result.current.ensure()).toBe('approved');
  expect(provisionAgent).toHaveBeenCalledTimes(2);
});
