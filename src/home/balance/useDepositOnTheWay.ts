import { useQuery } from '@tanstack/react-query';
import { useIsAuthenticated } from '@/auth/authContext';
import { queryKeys } from '@/core/cache/queryKeys';
import { arrivalCreditingSoon } from '@/funds/deposit/arrivals/arrivalState';
import {
  depositOnTheWay,
  depositOnTheWayNeedsMinimum,
  type DepositOnTheWay,
} from '@/funds/deposit/arrivals/depositOnTheWay';
import { fetchDepositArrivals } from '@/funds/deposit/arrivals/fetchDeposits';
import { useDepositSigning } from '@/funds/deposit/history/useDepositSigning';
import { fetchDepositRailStatus } from '@/funds/rail/fetchDepositRailStatus';
import { useIsInFront } from '@/venue/screen/useIsInFront';

/** While something is about to be booked. */
export const DEPOSIT_ON_THE_WAY_POLL_MS = 5_000;
const MINIMUM_STALE_MS = 300_000;

/** USDC that has been seen, but cannot be traded yet. Read while the screen is in front. */
export function useDepositOnTheWay(): DepositOnTheWay | null {
  const isInFront = useIsInFront();
  const isRead = useIsAuthenticated() && isInFront;
  const { data, isError, dataUpdatedAt, refetch } = useQuery({
    queryKey: queryKeys.depositArrivals,
    queryFn: fetchDepositArrivals,
    enabled: isRead,
    // Old at once: whoever comes back sees what has happened meanwhile.
    staleTime: 0,
    refetchInterval: ({ state }) =>
      state.data?.some(arrivalCreditingSoon) && DEPOSIT_ON_THE_WAY_POLL_MS,
  });
  const arrivals = (!isError && data) || [];
  // Whoever watches the money arrive need not wait for the next turn of the background.
  const { phase } = useDepositSigning(arrivals, dataUpdatedAt, () => void refetch());
  const minimum = useQuery({
    queryKey: ['qel-deposit-minimum'],
    queryFn: fetchDepositMinimum,
    enabled: isRead && depositOnTheWayNeedsMinimum(arrivals),
    staleTime: MINIMUM_STALE_MS,
  });
  return depositOnTheWay(arrivals, minimum.data, phase);
}

async function fetchDepositMinimum(): Promise<string> {
  const { sweepFloorUsd } = await fetchDepositRailStatus();
  if (!sweepFloorUsd) throw new Error('deposit minimum unavailable');
  return sweepFloorUsd;
}
