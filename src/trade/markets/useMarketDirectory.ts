/*
 * Builds the market directory from the whole universe and the venue's own list, which counts as
 * empty for as long as it has no data.
 */
import { useAuth } from '@/auth/authContext';
import { useHyperliquidMarkets } from '@/execution/markets/venueMarketList';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { marketDirectory, type MarketDirectory } from './marketDirectory';

export function useMarketDirectory(): MarketDirectory {
  const { allAssets } = useMarketUniverse();
  const { data: signable } = useHyperliquidMarkets(useAuth().mode === 'privy');
  return marketDirectory(allAssets, signable?.assets ?? []);
}
