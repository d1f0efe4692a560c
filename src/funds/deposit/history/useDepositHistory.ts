import { useQuery } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router/react-navigation';
import { queryKeys } from '@/core/cache/queryKeys';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import {
  fetchDepositArrivals,
  fetchOpenOnrampOrders,
  fetchVenueDeposits,
} from '../arrivals/fetchDeposits';
import { depositRows } from './depositRows';

const LOOK_EVERY_MS = 5_000;
const LOOK_AT_VENUE_EVERY_MS = 15_000;

/** All that brings USDC, read for as long as the page is the one in front. */
export function useDepositHistory() {
  const isInFront = useIsFocused();
  const { hlTransfersEnabled } = useDepositRail();
  // Old at once: whoever comes back sees what has happened meanwhile.
  const reading = { enabled: isInFront, staleTime: 0, refetchInterval: LOOK_EVERY_MS };

  const arrivals = useQuery({
    ...reading,
    queryKey: queryKeys.depositArrivals,
    queryFn: fetchDepositArrivals,
  });
  const venueDeposits = useQuery({
    ...reading,
    queryKey: ['qel-venue-deposits'],
    queryFn: fetchVenueDeposits,
    enabled: isInFront && hlTransfersEnabled,
    refetchInterval: LOOK_AT_VENUE_EVERY_MS,
  });
  const orders = useQuery({
    ...reading,
    queryKey: ['qel-onramp-open-orders'],
    queryFn: fetchOpenOnrampOrders,
  });

  const seen = arrivals.data ?? [];
  return {
    arrivals: seen,
    readAt: arrivals.dataUpdatedAt,
    rows: depositRows(seen, venueDeposits.data ?? [], orders.data ?? []),
    rereadArrivals: () => void arrivals.refetch(),
    arrivalsLoad: useLoadPhase(arrivals, { selfRereads: true }),
    ordersLoad: useLoadPhase(orders, { selfRereads: true }),
  };
}
