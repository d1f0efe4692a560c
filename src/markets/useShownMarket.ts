import { hlCoin } from '@/lib/venueCoin';
import { venueCap } from './marketDirectory';
import { useMarket } from './useMarket';
import { useMarketUniverse } from './useMarketUniverse';

export interface ShownMarketFacts {
  symbol: string;
  coin: string;
  szDecimals?: number;
  /** Per hour, as a fraction, as the backend has it. */
  fundingRate?: number;
  /** In percent, as the backend has it. */
  change24hPct?: number;
  maxLeverage?: number;
  /** The maximum is not known, and nothing is on its way that would tell. */
  capFailed?: { onRetry: () => void; retrying: boolean };
}

/** What the backend knows of the market on screen. */
export function useShownMarket(symbol: string): ShownMarketFacts {
  const { data: market, isPending, isFetching, isError, refetch } = useMarket(symbol);
  const { allAssets, isLoading, refetchMarkets } = useMarketUniverse();
  const listed = allAssets.find((row) => row.symbol === symbol);
  // The list is read again and again, and the venue lowers what it allows.
  const maxLeverage = venueCap(listed?.maxLeverage) ?? venueCap(market?.maxLeverage);
  const isCapAwaited = isPending || (isFetching && !isError) || isLoading;

  function onRetry() {
    void refetch();
    void refetchMarkets();
  }

  return {
    symbol,
    coin: hlCoin(symbol),
    szDecimals: market?.szDecimals ?? listed?.szDecimals,
    fundingRate: listed?.fundingRate,
    change24hPct: market && Number(market.change24hPct),
    maxLeverage,
    ...(maxLeverage === undefined &&
      !isCapAwaited && { capFailed: { onRetry, retrying: isFetching } }),
  };
}
