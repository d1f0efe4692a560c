import { rereadFailed } from '@/core/cache/queryClient';
import type { AssetRow } from '@/markets/rows/assetRow';
import { useMarketsRead } from '@/markets/rows/useMarketsRead';
import type { LoadPhaseState } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';

/**
 * The load of the list of markets, for the page that offers to read it again. What else has failed
 * shows no way of its own: switches of the backend, money on its way.
 */
export function useMarketsLoad(assets: readonly AssetRow[]): LoadPhaseState<readonly AssetRow[]> {
  const load = useLoadPhase(useMarketsRead({ assets }));
  return {
    ...load,
    retry() {
      load.retry();
      rereadFailed();
    },
  };
}
