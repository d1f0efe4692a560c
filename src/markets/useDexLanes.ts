import { useQuery } from '@tanstack/react-query';
import { useAuth } from '@/auth/authContext';
import { exitMarketList } from '@/execution/markets/exitMarkets';
import { useHyperliquidMarkets } from '@/execution/markets/venueMarketList';
import { dexesOf } from './universe';
import { useMarketUniverse } from './useMarketUniverse';

/**
 * Every builder dex on which the user may hold something, in order. All screens of trading ask for
 * the same ones, so that one read of the account serves them. While the backend is silent they are
 * those of its last list on this device. Null where nobody knows: the main dex alone would pass
 * for the whole account.
 */
export function useDexLanes(): readonly string[] | null {
  const isLive = useAuth().mode === 'privy';
  const { allAssets } = useMarketUniverse();
  const { data: signable } = useHyperliquidMarkets(isLive);
  const answered = [...allAssets, ...(signable?.assets ?? [])];
  const isSilent = answered.length === 0;
  const { data: saved } = useQuery({
    queryKey: ['savedMarketList'],
    queryFn: exitMarketList,
    enabled: isSilent,
    staleTime: Infinity,
  });

  const markets = isSilent ? saved?.assets : answered;
  return markets ? dexesOf(markets).sort() : null;
}
