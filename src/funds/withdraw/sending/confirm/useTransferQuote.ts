import { useQuery } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import {
  fetchPreTransferCheck,
  PRE_TRANSFER_QUOTE_TTL_MS,
} from '@/funds/withdraw/sending/confirm/preTransferCheck';
import { isAddress } from '@/lib/hex';
import type { WithdrawalTerms } from './review';

const QUOTE_KEY = ['pre-transfer-check'] as const;

/** Once something has left: only an account's first send costs anything. */
export const forgetTransferQuotes = (): void =>
  void queryClient.invalidateQueries({ queryKey: QUOTE_KEY, refetchType: 'none' });

/** What the venue asks for a send to another of its accounts. A withdrawal to Arbitrum has none. */
export function useTransferQuote(
  { destination, network }: WithdrawalTerms,
  wallet: string | undefined,
) {
  const query = {
    queryKey: [...QUOTE_KEY, destination.toLowerCase(), wallet],
    queryFn: () => fetchPreTransferCheck(destination, wallet!),
    staleTime: PRE_TRANSFER_QUOTE_TTL_MS,
  };
  const isWanted = network === 'hyperliquid' && !!wallet && isAddress(destination);
  const { data, isError, isLoading, isFetching, refetch } = useQuery({
    ...query,
    enabled: isWanted,
  });
  return {
    /** The last one, unless it could not be read again. */
    shown: isError ? undefined : data,
    /** There is none yet. */
    isLoading,
    isFailed: isError && !isFetching,
    reload: () => void refetch(),
    /** One that may be acted upon: read anew when it is more than a minute old. */
    fresh: () => queryClient.fetchQuery(query),
  };
}
