import type { ServerMarketRow } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { answerOf, api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';

/** One market of the catalogue. Its row in the list stands in until it has answered. */
export const useMarket = (symbol: string) =>
  useQuery({
    queryKey: queryKeys.market(symbol),
    queryFn: () => answerOf(api.GET('/v1/markets/{symbol}', { params: { path: { symbol } } })),
    enabled: symbol !== '',
    placeholderData: () =>
      queryClient
        .getQueryData<ServerMarketRow[]>(queryKeys.markets)
        ?.find((market) => market.symbol === symbol),
  });
