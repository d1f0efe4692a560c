import { useAuth } from '@/auth/authContext';
import { useDexLanes } from '@/markets/useDexLanes';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { usePreviewMargin } from '@/portfolio/preview/usePreviewMargin';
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
  const preview = usePreviewMargin();
  const wallet = status === 'authenticated' && !preview ? walletAddress : null;
  const margin = useHlUnifiedMargin(dexes ? wallet : null, dexes ?? [], {
    printed: true,
    history,
  });
  if (preview) return preview;
  return dexes ? margin : { ...margin, error: isError, retry: () => void refetchMarkets() };
}
