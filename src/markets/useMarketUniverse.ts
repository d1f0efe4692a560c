import type { ServerMarketRow } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { marketToUniverseRow, type UniverseRow } from './universe';
import { marketsQuery } from './useMarkets';

const universeOf = (markets: ServerMarketRow[]) => markets.map(marketToUniverseRow);
const NO_ROWS: readonly UniverseRow[] = [];

/**
 * The perpetual markets without their prices. Rows and list stay the same objects until one of
 * their facts changes, so a screen is not drawn again with every new price.
 */
export function useMarketUniverse() {
  const { data, isLoading, isError, refetch } = useQuery({ ...marketsQuery, select: universeOf });
  return {
    allAssets: data ?? NO_ROWS,
    isLoading,
    isError,
    /** Ends in any case, and never fails. */
    refetchMarkets: async (): Promise<void> => void (await refetch()),
  };
}
