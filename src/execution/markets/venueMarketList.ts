import { type QueryClient, queryOptions, useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { queryKeys } from '@/core/cache/queryKeys';
import { saveMarketList, soundMarketList, type MarketList } from '@/signing/markets/marketList';

const FRESH_MS = 300_000;
export const MARKETS_ERROR_RETRY_MS = 8000;

/** The markets that may be signed for. The last list stays on the device, to close positions with. */
export async function fetchHyperliquidMarkets(): Promise<MarketList> {
  const list = await soundMarketList(await answerOf(api.GET('/v1/hyperliquid/markets')));
  void saveMarketList(list);
  return list;
}

const venueMarketList = queryOptions({
  queryKey: queryKeys.hlMarkets,
  queryFn: fetchHyperliquidMarkets,
  staleTime: FRESH_MS,
});

/** The same list from the cache, where it is fresh there. */
export const fetchHyperliquidMarketsNow = (client: QueryClient): Promise<MarketList> =>
  client.fetchQuery(venueMarketList);

export const useHyperliquidMarkets = (enabled: boolean) =>
  useQuery({
    ...venueMarketList,
    enabled,
    refetchInterval: ({ state }) => isFailing(state) && MARKETS_ERROR_RETRY_MS,
  });
