import { useQuery } from '@tanstack/react-query';
import { isFailing } from '@/core/backend/connectivity';
import { PREVIEW } from '@/settings/auth';
import { fetchTrader } from './traderReads';
import type { TraderFill, TraderPosition } from './traderView';

/** Another trader's positions and newest fills, as the venue shows them to everybody. */
export function useHlTrader(wallet: string | null | undefined): {
  positions: readonly TraderPosition[];
  fills: readonly TraderFill[];
  /** Nothing is known yet, and nothing has failed. */
  loading: boolean;
  /** False: nothing is known of the trader, which is not the same as nothing to show. */
  answered: boolean;
  retry: () => Promise<unknown>;
} {
  const query = useQuery({
    queryKey: ['hl-trader', wallet],
    enabled: Boolean(wallet) && !PREVIEW,
    staleTime: 60_000,
    gcTime: 300_000,
    retry: 1,
    queryFn: ({ signal }) => fetchTrader(wallet!, signal),
  });
  const { data, isLoading } = query;
  return {
    positions: data?.positions ?? [],
    fills: data?.fills ?? [],
    loading: isLoading && !isFailing(query),
    answered: data !== undefined,
    retry: () => query.refetch(),
  };
}
