import type { ServerMarketRow, VenueMarkets } from '@contract/backend';
import { queryOptions, useQuery, type QueryFunctionContext } from '@tanstack/react-query';
import { api, listOf } from '@/core/backend/api';
import { queryKeys } from '@/core/cache/queryKeys';
import { visibleName } from '@/lib/visibleName';

const POLL_MS = 30_000;

export const marketsQuery = queryOptions({
  queryKey: queryKeys.markets,
  queryFn: fetchMarkets,
  refetchInterval: POLL_MS,
});

/** The market catalogue. */
export const useMarkets = () => useQuery(marketsQuery);

/** A market is traded by its name: one with unseen signs in it would pass for another. */
async function fetchMarkets({ client }: QueryFunctionContext) {
  const answer = await listOf(api.GET('/v1/markets'), 'symbol');
  const markets = answer.filter(({ symbol }) => visibleName(symbol) === symbol);
  const signable = client.getQueryCache().find<VenueMarkets>({ queryKey: queryKeys.hlMarkets });
  const assets = signable?.state.data?.assets;
  if (signable && assets && hasNews(markets, assets)) {
    // Some markets can never be signed for. For what the last catalogue had already, the list is not
    // read before it is old.
    const last = client.getQueryData<ServerMarketRow[]>(queryKeys.markets) ?? [];
    if (hasNews(markets, last) || signable.isStale()) {
      void client.invalidateQueries({ queryKey: queryKeys.hlMarkets });
    }
  }
  return markets;
}

/**
 * What may be signed for is not read again by itself. In a market that was listed since, nobody could
 * buy or close, and by an old maximum a position seems safer than it is.
 */
function hasNews(
  markets: readonly ServerMarketRow[],
  list: readonly Pick<ServerMarketRow, 'symbol' | 'maxLeverage'>[],
): boolean {
  const known = new Map(list.map((market) => [market.symbol, market.maxLeverage]));
  return markets.some(
    ({ symbol, maxLeverage = known.get(symbol) }) =>
      !known.has(symbol) || known.get(symbol) !== maxLeverage,
  );
}
