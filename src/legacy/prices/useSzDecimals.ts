import { useMarkets } from '@/markets/useMarkets';

/** Undefined while the catalogue has not told. */
export const useSzDecimals = (symbol: string): number | undefined =>
  useMarkets().data?.find((market) => market.symbol === symbol)?.szDecimals;
