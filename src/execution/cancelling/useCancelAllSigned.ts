import { useMutation } from '@tanstack/react-query';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import type { ExitKeyPolicy } from '../exits/exitKey';
import { useOrderSession } from '../permission/useOrderSession';
import type { ExitOwner } from '../session/exitOwner';
import { cancelAll, type CancelChoice } from './cancelAll';

export type CancelAllRequest = CancelChoice & {
  keyPolicy?: ExitKeyPolicy;
  /** Who it was that confirmed. */
  owner?: ExitOwner;
};

/** Cancels many orders with one signature. */
export function useCancelAllSigned() {
  const openSession = useOrderSession();
  return useMutation({
    mutationFn: async ({ owner, keyPolicy, ...choice }: CancelAllRequest) =>
      cancelAll(choice, openSession(owner), { keyPolicy }),
    // Also after a failure: the orders may be gone.
    onSettled: () => invalidate(queryKeys.orders),
  });
}
