import { QueryClient, type QueryKey } from '@tanstack/react-query';

/**
 * The server-state cache. "Always" lets calls go out, and fail, while the browser says that it
 * is offline: held back, an order would be sent minutes later, when nobody expects it.
 */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      retry: 1,
      staleTime: 15_000,
      refetchOnWindowFocus: true,
    },
    mutations: { networkMode: 'always' },
  },
});

/** For what changes the user's state: the lists behind these keys are read again, and nobody waits for it. */
export function invalidate(...queryKeys: QueryKey[]): void {
  for (const queryKey of queryKeys) {
    if (due) due.add(queryKey);
    else void queryClient.invalidateQueries({ queryKey });
  }
}

/** What `invalidate` was asked for while a run of changes goes on. */
let due: Set<QueryKey> | null = null;

/** For many changes in a row: the lists are read again once, at their end. */
export async function readOnceAfter<Result>(changes: () => Promise<Result>): Promise<Result> {
  if (due) return changes();
  due = new Set();
  try {
    return await changes();
  } finally {
    const queryKeys = [...due];
    due = null;
    invalidate(...queryKeys);
  }
}

/** For a tap on "Tap to reload": reads again whatever has failed and is still wanted. */
export function rereadFailed(): void {
  void queryClient.refetchQueries(
    { type: 'active', predicate: ({ state }) => state.status === 'error' },
    { cancelRefetch: false },
  );
}
