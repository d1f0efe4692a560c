import { useAuth } from '@/auth/authContext';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { useDexLanes } from '@/markets/useDexLanes';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { mockMargin } from '@/portfolio/preview/mockMargin';
import { PREVIEW } from '@/settings/auth';
import {
  useHlUnifiedMargin,
  type UnifiedMargin,
} from '@/venue/account/balances/useHlUnifiedMargin';

interface AccountMarginOptions {
  /** The screen shows what the account has earned. */
  history?: boolean;
}

/**
 * The whole account of the signed-in user, one read for all screens. Empty while the dexes are not
 * known on which they may hold something: the main one alone would pass for everything.
 */
export function useAccountMargin({ history = false }: AccountMarginOptions = {}): UnifiedMargin {
  const { status, walletAddress } = useAuth();
  const dexes = useDexLanes();
  const { isError, refetchMarkets } = useMarketUniverse();
  const wallet = status === 'authenticated' && !PREVIEW ? walletAddress : null;
  const margin = useHlUnifiedMargin(dexes ? wallet : null, dexes ?? [], {
    printed: true,
    history,
  });
  const isEmpty = useDevFixtures(({ zeroBalance }) => zeroBalance);
  if (PREVIEW) return mockMargin(isEmpty);
  return dexes ? margin : { ...margin, error: isError, retry: () => void refetchMarkets() };
}
