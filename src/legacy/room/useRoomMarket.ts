import type { ServerMarketRow } from '@contract/backend';
import { useState } from 'react';
import { VorloApiError } from '@/core/backend/api';
import { isFailing } from '@/core/backend/connectivity';
import { useMarket } from '@/markets/useMarket';
import { useMarkets } from '@/markets/useMarkets';

interface RoomMarket {
  market?: ServerMarketRow;
  isLoading: boolean;
  /** The backend has answered that there is no such market. */
  isUnknown: boolean;
  retry: () => Promise<unknown>;
}

/** What the backend tells of a market. Its row of the catalogue serves as long as nothing else does. */
export function useRoomMarket(symbol: string): RoomMarket {
  const read = useMarket(symbol);
  const { data, error, isLoading, refetch } = read;
  // While it is tried again, what it said last still holds.
  const [lastError, setLastError] = useState(error);
  if (error && error !== lastError) setLastError(error);
  const { data: markets } = useMarkets();
  return {
    market: data ?? markets?.find((market) => market.symbol === symbol),
    isLoading: isLoading && !isFailing(read),
    isUnknown: lastError instanceof VorloApiError && lastError.code === 'NOT_FOUND',
    retry: refetch,
  };
}
