import type { ServerMarketRow } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { dedupeMarketsByBase } from './tags/dedupeMarketsByBase';
import { marketToUniverseRow, type UniverseRow } from './universe';
import { marketsQuery } from './useMarkets';

interface Universe {
  /** One listing of each asset: the one that trades most. */
  assets: readonly UniverseRow[];
  /** Every listing. */
  allAssets: readonly UniverseRow[];
}

const universeOf = (markets: ServerMarketRow[]): Universe => ({
  assets: dedupeMarketsByBase(markets).map(marketToUniverseRow),
  allAssets: markets.map(marketToUniverseRow),
});
const NOTHING: Universe = { assets: [], allAssets: [] };

/**
 * The perpetual markets without their prices. Rows and list stay the same objects until one of
 * their facts changes, so a screen is not drawn again with every new price.
 */
export function useMarketUniverse() {
  const { data, isLoading, isError, refetch } = useQuery({ ...marketsQuery, select: universeOf });
  return {
    ...(data ?? NOTHING),
    isLoading,
    isError,
    /** Ends in any case, and never fails. */
    refetchMarkets: async (): Promise<void> => void (await refetch()),
  };
}
