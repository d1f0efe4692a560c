/*
 * Renders the sync component under one query cache, first without a linked wallet and then with
 * one, and checks that the wallet kind is published only the second time.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { expect, test } from 'vitest';
import { render } from 'vitest-browser-react';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { currentWalletKind } from '@/auth/wallet/walletKind';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { WalletKindSync } from './WalletKindSync';

const session = (walletLinked: boolean) => (
  <QueryClientProvider client={queryClient}>
    <AuthContext value={{ walletLinked } as AuthContextValue}>
      <WalletKindSync />
    </AuthContext>
  </QueryClientProvider>
);

test('no wallet is asked to sign unasked before the backend knows whose it is', async () => {
  // The record is in the cache before the first render, so the linked flag alone can hold the kind
  // back.
  queryClient.setQueryData(queryKeys.me, { walletKind: 'embedded' });
  const app = await render(session(false));
  expect(currentWalletKind()).toBeNull();
  await app.rerender(session(true));
  expect(currentWalletKind()).toBe('embedded');
});
