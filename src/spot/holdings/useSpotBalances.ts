import { QueryClientContext, useQuery } from '@tanstack/react-query';
import { useContext } from 'react';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { spotMarketsByBaseToken } from '@/spot/pairs/spotMarkets';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import type { SpotBalance } from '@/venue/account/balances/spotBalances';
import { useHlSpotStateStream } from '@/venue/account/balances/useHlSpotStateStream';
import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import { useSeenPolling } from '@/venue/screen/useSeenPolling';
import { fetchSpotBalances } from '@/venue/userAccount';
import { deriveSpotHoldings, type SpotHolding } from './spotHoldings';

export const SPOT_BALANCES_INTERVAL_MS = 15_000;

export interface SpotBalancesRead {
  /** Null before the first answer. */
  balances: readonly SpotBalance[] | null;
  holdings: readonly SpotHolding[];
  isLoading: boolean;
  isError: boolean;
  error: Error | null;
  dataUpdatedAt: number;
  /** Without the list of pairs nothing but USDC has a worth. */
  marketsReady: boolean;
  refetch: () => unknown;
}

export const spotBalancesQueryKey = (address: string | null | undefined) =>
  [...queryKeys.spotBalances, (address ?? '').toLowerCase()] as const;

/** The spot wallet of an address, read now and then and told of by the venue with each change. */
export function useSpotBalances(
  address: string | null | undefined,
  enabled: boolean,
): SpotBalancesRead {
  const client = useContext(QueryClientContext) ?? queryClient;
  const user = enabled && address ? address : null;
  const queryKey = spotBalancesQueryKey(address);
  const refetchInterval = useSeenPolling(client, queryKey, SPOT_BALANCES_INTERVAL_MS);
  const { data, isLoading, isError, error, dataUpdatedAt, refetch } = useQuery(
    {
      queryKey,
      queryFn: ({ signal }) => fetchSpotBalances(address!, { ...LIVE_ACCOUNT_READ, signal }),
      enabled: user !== null,
      refetchInterval,
    },
    client,
  );
  useHlSpotStateStream(user, (balances) => {
    // A read that was asked before would answer after it with the older balance.
    void client.cancelQueries({ queryKey, exact: true });
    client.setQueryData(queryKey, balances);
  });

  const markets = useSpotMarkets(enabled);
  const listed = markets.refused ? undefined : markets.data;
  return {
    balances: data ?? null,
    holdings: data ? deriveSpotHoldings(data, spotMarketsByBaseToken(listed ?? [])) : NO_HOLDINGS,
    isLoading,
    isError,
    error,
    dataUpdatedAt,
    marketsReady: listed !== undefined,
    refetch,
  };
}

const NO_HOLDINGS: readonly SpotHolding[] = [];
