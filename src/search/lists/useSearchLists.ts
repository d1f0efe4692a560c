import type { AssetRow } from '@/markets/rows/assetRow';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { useMarketsRead } from '@/markets/rows/useMarketsRead';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { spotMarketsRead, useSpotRowViews } from '@/spot/pairs/useSpotRowViews';
import {
  isSettled,
  joinedPhase,
  type LoadPhase,
  type LoadPhaseState,
  type QueryRead,
} from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';

const NO_PAIRS: readonly SpotRowView[] = [];
/** Of a list that nobody waits for. */
const NOTHING_TO_READ: QueryRead<readonly SpotRowView[]> = {
  data: NO_PAIRS,
  isError: false,
  isFetching: false,
};

export interface SearchLists {
  /** One listing of each asset. */
  assets: readonly AssetRow[];
  /** Every listing. */
  allAssets: readonly AssetRow[];
  /** None while spot trading is off. */
  pairs: readonly SpotRowView[];
  marketsLoad: Pick<LoadPhaseState<unknown>, 'phase' | 'retry' | 'retrying'>;
  /** Of what has not answered yet; null when everything has. */
  waiting: LoadPhase | null;
  retry: () => void;
  retrying: boolean;
}

/** Everything that can be found, at the prices of the lists: a row in view follows its own. */
export function useSearchLists(): SearchLists {
  const { assets, allAssets } = useLiveMarketRows(false);
  const marketsLoad = useLoadPhase(useMarketsRead({ assets }));

  const hasSpot = useSpotEnabledView();
  const { rows, markets } = useSpotRowViews(hasSpot, false);
  // A list that is refused will not come: nobody is to wait for it, or to ask again.
  const isSpotRead = hasSpot && !markets.refused;
  const spotLoad = useLoadPhase<unknown>(isSpotRead ? spotMarketsRead(markets) : NOTHING_TO_READ);

  const loads = [marketsLoad, spotLoad];
  const waiting = loads.map(({ phase }) => phase).filter((phase) => !isSettled(phase));
  return {
    assets,
    allAssets,
    pairs: isSpotRead ? rows : NO_PAIRS,
    marketsLoad,
    waiting: waiting.length > 0 ? joinedPhase(false, waiting) : null,
    retry() {
      const failing = loads.filter(({ phase }) => phase === 'failed' || phase === 'stale');
      (failing.length > 0 ? failing : loads).forEach((load) => load.retry());
    },
    retrying: loads.some((load) => load.retrying),
  };
}
