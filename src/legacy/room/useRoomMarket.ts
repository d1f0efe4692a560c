import type { ServerMarketRow } from '@contract/backend';
import { VorloApiError } from '@/core/backend/api';
import { useMarket } from '@/markets/useMarket';
import { useMarkets } from '@/markets/useMarkets';

interface RoomMarket {
  market?: ServerMarketRow;
  isLoading: boolean;
  /** The backend has answered that there is no such market. */
  isUnknown: boolean;
  retry: () => void;
}

/** What the backend tells of a market. Its row of the catalogue serves as long as nothing else does. */
export function useRoomMarket(symbol: string): RoomMarket {
  const { data, error, isLoading, refetch } = useMarket(symbol);
  const { data: markets } = useMarkets();
  return {
    market: data ?? markets?.find((market) => market.symbol === symbol),
    isLoading,
    isUnknown: error instanceof VorloApiError && error.code === 'NOT_FOUND',
    retry: () => void refetch(),
  };
}
