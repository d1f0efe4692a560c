import { useAuth } from '@/auth/authContext';
import { useHyperliquidMarkets } from '@/execution/markets/venueMarketList';
import { dexesOf } from './universe';
import { useMarketUniverse } from './useMarketUniverse';

/**
 * Every builder dex on which the user may hold something, in order. All screens of trading ask for
 * the same ones, so that one read of the account serves them.
 */
export function useDexLanes(): readonly string[] {
  const isLive = useAuth().mode === 'privy';
  const { allAssets } = useMarketUniverse();
  const { data: signable } = useHyperliquidMarkets(isLive);
  return dexesOf([...allAssets, ...(signable?.assets ?? [])]).sort();
}
