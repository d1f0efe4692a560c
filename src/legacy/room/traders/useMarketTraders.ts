import type { MarketTraders } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { useIsAuthenticated } from '@/auth/authContext';
import { answerOf, api } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';
import { readStateOf, type ReadState } from '../../kit/readState';
import { marketTradersFixture } from './marketTradersFixture';

interface MarketTradersRead extends ReadState {
  data?: MarketTraders;
  source: 'fixture' | 'live';
}

/**
 * Who holds a position in a market.
 * @param price made-up traders have entered around it
 */
export function useMarketTraders(symbol: string, price: number): MarketTradersRead {
  const read = useQuery({
    queryKey: ['market-traders', symbol],
    queryFn: () =>
      answerOf(api.GET('/v1/markets/{symbol}/traders', { params: { path: { symbol } } })),
    // It tells nobody else.
    enabled: useIsAuthenticated() && symbol !== '' && !PREVIEW,
  });
  if (PREVIEW) {
    return { data: marketTradersFixture(symbol, price), source: 'fixture', isLoading: false };
  }
  return { data: read.data, source: 'live', ...readStateOf(read) };
}
