import type { QueryKey } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { useListRefresh } from '@/ui/loading/useListRefresh';
import { invalidateBalances } from './invalidateBalances';

/** For a list that shows money: a pull reads all balances again, and these keys with them. */
export const usePullToRefresh = (extraKeys: readonly QueryKey[] = []) =>
  useListRefresh(() =>
    Promise.all([
      invalidateBalances(),
      ...extraKeys.map((queryKey) => queryClient.invalidateQueries({ queryKey })),
    ]),
  );
