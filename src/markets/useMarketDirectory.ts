import { useAuth } from '@/auth/authContext';
import { useHyperliquidMarkets } from '@/execution/markets/venueMarketList';
import { marketDirectory, type MarketDirectory } from './marketDirectory';
import { useMarketUniverse } from './useMarketUniverse';

export function useMarketDirectory(): MarketDirectory {
  const { allAssets } = useMarketUniverse();
  const { data: signable } = useHyperliquidMarkets(useAuth().mode === 'privy');
  return marketDirectory(allAssets, signable?.assets ?? []);
}
