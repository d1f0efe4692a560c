import { useQuery } from '@tanstack/react-query';
import { dexOf } from '@/lib/venueCoin';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { userAccount } from '@/venue/userAccount';
import type { EditedOrder } from './useOrderEdit';

/**
 * The order as the venue has it, read once for each opening: what is being typed must not change
 * under the user. Null when it rests no longer.
 */
export function useRestingOrder({ symbol, venueOrderId }: EditedOrder, wallet: string | undefined) {
  const { data, isError, refetch } = useQuery({
    queryKey: ['venue', 'restingOrder', wallet, venueOrderId],
    // By the signal a read ends with its sheet: the next opening is not to take its answer.
    queryFn: ({ signal }) =>
      userAccount.fetchVenueOpenOrder(wallet!, Number(venueOrderId), dexOf(symbol), { signal }),
    enabled: wallet !== undefined,
    retry: false,
    gcTime: 0,
    staleTime: Infinity,
    refetchOnWindowFocus: false,
  });
  const { stuck, reload } = useQuietStuck(isError, refetch, { afterMs: 0 });
  return { order: data, isFailed: stuck, reload };
}
