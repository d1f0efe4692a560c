import { useIsAuthenticated } from '@/auth/authContext';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { useOpenPositionRows } from './useOpenPositionRows';

/** What the signed-in user holds, for pages that show it beside something else. */
export function useHomePositions() {
  const { allAssets } = useMarketUniverse();
  const { positions, openPositions, read } = useOpenPositionRows(useIsAuthenticated(), allAssets);
  return { positions, openPositions, read };
}
