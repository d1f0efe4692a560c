import { useQuery } from '@tanstack/react-query';
import { queryKeys } from '@/core/cache/queryKeys';
import { transferAmountString } from '@/lib/usdcAmount';
import { priceReserve } from '@/venue/account/balances/priceReserve';
import { fetchDexAccount, fetchSpotUsdcBalance } from '@/venue/userAccount';

/** After each failed read, before the user is asked to try again. */
export const SPOT_READ_RETRY_MS = [1000, 3000, 6000];

interface Transferable extends Partial<TransferLimits> {
  isFailed: boolean;
  reload: () => void;
}

/** In USDC. Absent while they are not known, also after a transfer until they were read anew. */
interface TransferLimits {
  amount: string;
  /** What "Max" enters. */
  most: string;
}

/** What can leave the account that a transfer starts from. Every change of balances reads it again. */
export function useTransferable(
  user: string | null | undefined,
  toPerp: boolean,
  enabled: boolean,
): Transferable {
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: [...queryKeys.spotUsdcTotal, user?.toLowerCase(), toPerp ? 'free' : 'withdrawable'],
    queryFn: ({ signal }) => (toPerp ? fetchFreeSpot : fetchWithdrawable)(user!, { signal }),
    enabled: enabled && !!user,
    staleTime: 0,
    gcTime: 0,
    retry: SPOT_READ_RETRY_MS.length,
    retryDelay: (failures) => SPOT_READ_RETRY_MS[failures] ?? 0,
  });
  return {
    ...(!isFetching && !isError && data),
    isFailed: isError && !isFetching,
    reload: () => void refetch(),
  };
}

/** What a resting order holds, the venue doesn't let go. */
async function fetchFreeSpot(user: string, options: { signal: AbortSignal }) {
  const { total, hold } = await fetchSpotUsdcBalance(user, options);
  return limits(total - hold);
}

async function fetchWithdrawable(user: string, options: { signal: AbortSignal }) {
  const { withdrawable, crossNtlPos } = await fetchDexAccount(user, '', options);
  return limits(withdrawable, priceReserve(withdrawable, crossNtlPos));
}

const limits = (free: number, reserve = 0): TransferLimits => ({
  amount: transferAmountString(Math.max(0, free)),
  most: transferAmountString(Math.max(0, free - reserve)),
});
