/*
 * Reads the funding history of a symbol's coin and reads it again every five minutes while the
 * screen is not resting.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { hlCoin } from '@/lib/venueCoin';
import { fetchFundingHistory } from '@/venue/market';
import { useIsResting } from '@/venue/screen/ScreenRest';

const FRESH_MS = 60_000;
const REFETCH_MS = 300_000;

/** Read for as long as its page is in front. */
export function useFundingHistory(symbol: string) {
  const coin = hlCoin(symbol);
  // The coin is part of the key, so histories of two coins never mix; without a coin nothing is
  // fetched.
  return useQuery({
    queryKey: ['hl', 'fundingHistory', coin],
    queryFn: coin ? ({ signal }) => fetchFundingHistory(coin, { signal }) : skipToken,
    staleTime: FRESH_MS,
    refetchInterval: REFETCH_MS,
    subscribed: !useIsResting(),
  });
}
