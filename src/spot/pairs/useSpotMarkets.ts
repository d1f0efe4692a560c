import {
  QueryClientContext,
  queryOptions,
  useQuery,
  type RefetchOptions,
} from '@tanstack/react-query';
import { useContext } from 'react';
import { queryClient } from '@/core/cache/queryClient';
import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import { useSeenPolling } from '@/venue/screen/useSeenPolling';
import { SpotUniverseMismatchError } from '@/venue/spot/spotUniverse';
import {
  adoptSpotUniverse,
  fetchSpotMetaAndAssetCtxs,
  peekSpotListedAt,
} from '@/venue/userAccount';
import { buildSpotMarkets } from './buildSpotMarkets';
import type { SpotMarket } from './spotMarkets';

const SPOT_MARKETS_QUERY_KEY = ['spot', 'markets'] as const;
export const SPOT_MARKETS_INTERVAL_MS = 30_000;

export interface SpotMarketsRead {
  data: SpotMarket[] | undefined;
  isLoading: boolean;
  isError: boolean;
  /** Counts all failures: a new try begins without an error. */
  errorUpdateCount: number;
  error: Error | null;
  /** A pair has become another one under the app: nothing of the list may be traded. */
  refused: boolean;
  dataUpdatedAt: number;
  refetch: (options?: RefetchOptions) => unknown;
}

export const spotMarketsQuery = queryOptions({
  queryKey: SPOT_MARKETS_QUERY_KEY,
  async queryFn({ client, queryKey, signal }): Promise<SpotMarket[]> {
    const answer = await fetchSpotMetaAndAssetCtxs({
      ...LIVE_ACCOUNT_READ,
      // Without a first answer nobody can sell a coin, nor see what it is worth.
      forExits: client.getQueryData(queryKey) === undefined,
      signal,
    });
    // All pairs, not only those shown: an order names its pair by the index alone.
    adoptSpotUniverse(answer.pairs);
    return buildSpotMarkets(answer, peekSpotListedAt);
  },
  retry: (failures, error) => failures < 1 && !(error instanceof SpotUniverseMismatchError),
});

/** The spot pairs in USDC, kept current while `enabled`. */
export function useSpotMarkets(enabled: boolean): SpotMarketsRead {
  const client = useContext(QueryClientContext) ?? queryClient;
  const refetchInterval = useSeenPolling(client, SPOT_MARKETS_QUERY_KEY, SPOT_MARKETS_INTERVAL_MS);
  const { data, isLoading, isError, errorUpdateCount, error, dataUpdatedAt, refetch } = useQuery(
    { ...spotMarketsQuery, enabled, refetchInterval },
    client,
  );
  const refused = error instanceof SpotUniverseMismatchError;
  return { data, isLoading, isError, errorUpdateCount, error, refused, dataUpdatedAt, refetch };
}
