import { notifyManager, QueryClientContext } from '@tanstack/react-query';
import { useCallback, useContext, useSyncExternalStore } from 'react';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import type { QueryRead } from '@/ui/loading/loadPhase';

/** Shorter keys begin all of its markets' own reads: this is the list alone. */
const THE_LIST = { queryKey: queryKeys.markets, exact: true };

interface MarketRowsSource<Row> {
  assets: readonly Row[];
  /** Default: as the list of markets says. */
  isError?: boolean;
  /** Default: reads the list of markets again. */
  refetch?: () => unknown;
}

/** The load of rows that were made from the list of markets, for `useLoadPhase`. */
export function useMarketsRead<Row>(source: MarketRowsSource<Row>): QueryRead<readonly Row[]> {
  const client = useContext(QueryClientContext) ?? queryClient;
  const cache = client.getQueryCache();
  const subscribe = useCallback(
    (onChange: () => void) => cache.subscribe(notifyManager.batchCalls(onChange)),
    [cache],
  );
  const list = useSyncExternalStore(subscribe, () => cache.find(THE_LIST)?.state);

  const { assets } = source;
  const isError = source.isError ?? list?.status === 'error';
  const data = assets.length > 0 || list?.data !== undefined ? assets : undefined;
  const isAwaited = data === undefined && !isError;
  return {
    data,
    isError,
    isFetching: isAwaited,
    isLoading: isAwaited,
    error: isError ? (list?.error ?? undefined) : undefined,
    refetch: source.refetch ?? (() => client.refetchQueries({ queryKey: queryKeys.markets })),
    dataUpdatedAt: list?.dataUpdatedAt || undefined,
  };
}
