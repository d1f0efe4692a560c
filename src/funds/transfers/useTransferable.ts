import { useQuery } from '@tanstack/react-query';
import { queryKeys } from '@/core/cache/queryKeys';
import { transferAmountString } from '@/lib/usdcAmount';
import { fetchDexAccount, fetchSpotUsdcBalance } from '@/venue/userAccount';

/** After each failed read, before the user is asked to try again. */
export const SPOT_READ_RETRY_MS = [1000, 3000, 6000];

interface Transferable {
  /** USDC; null while it is not known, also after a transfer until it was read anew. */
  amount: string | null;
  isFailed: boolean;
  reload: () => void;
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
    amount: data === undefined || isFetching || isError ? null : data,
    isFailed: isError && !isFetching,
    reload: () => void refetch(),
  };
}

/** What a resting order holds, the venue doesn't let go. */
async function fetchFreeSpot(user: string, options: { signal: AbortSignal }): Promise<string> {
  const { total, hold } = await fetchSpotUsdcBalance(user, options);
  return transferAmountString(Math.max(0, total - hold));
}

async function fetchWithdrawable(user: string, options: { signal: AbortSignal }): Promise<string> {
  const { withdrawable } = await fetchDexAccount(user, '', options);
  return transferAmountString(Math.max(0, withdrawable));
}
