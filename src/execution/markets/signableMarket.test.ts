import { QueryObserver } from '@tanstack/react-query';
import { expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { signableExits } from './exitMarkets';

test('all orders of an unknown market together have the list of markets read again once', async () => {
  const list = { env: 'testnet', assets: [] } as never;
  const queryFn = vi.fn(() => new Promise(() => {}));
  queryClient.setQueryData(queryKeys.hlMarkets, list);
  const { hlMarkets: queryKey } = queryKeys;
  const end = new QueryObserver(queryClient, { queryKey, queryFn, staleTime: Infinity }).subscribe(
    () => {},
  );
  const orders = Array.from({ length: 20 }, () => ({ symbol: 'NEW' }));
  await expect(signableExits(orders, list)).rejects.toThrow('Market metadata not loaded for NEW.');
  expect(queryFn).toHaveBeenCalledOnce();
  end();
});
