import type { MarketTraders } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { useIsAuthenticated } from '@/auth/authContext';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { marketTradersFixture } from './marketTradersFixture';

interface MarketTradersRead {
  data?: MarketTraders;
  source: 'fixture' | 'live';
  /** There when they could not be read. */
  retry?: () => void;
}

/**
 * Who holds a position in a market.
 * @param price made-up traders have entered around it
 */
export function useMarketTraders(symbol: string, price: number): MarketTradersRead {
  const { data, isError, refetch } = useQuery({
    queryKey: ['market-traders', symbol],
    queryFn: () =>
      answerOf(api.GET('/v1/markets/{symbol}/traders', { params: { path: { symbol } } })),
    // It tells nobody else.
    enabled: useIsAuthenticated() && symbol !== '' && !PREVIEW,
  });
  if (PREVIEW) {
    return { data: marketTradersFixture(symbol, price), source: 'fixture' };
  }
  return {
    data,
    source: 'live',
    retry: isError && !data ? () => void refetch() : undefined,
  };
}
