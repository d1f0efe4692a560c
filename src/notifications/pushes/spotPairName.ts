import type { QueryClient } from '@tanstack/react-query';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { SPOT_MARKETS_QUERY_KEY } from '@/spot/pairs/useSpotMarkets';
import type { SpotPairName } from '../inbox/notificationFacts';

/** Names pairs by the list that the app has read last; reads none for it. */
export const cachedSpotPairName =
  (cache: QueryClient): SpotPairName =>
  (index) => {
    const markets = cache.getQueryData<SpotMarket[]>(SPOT_MARKETS_QUERY_KEY);
    const market = markets?.find((listed) => listed.index === index);
    return market ? spotPairName(market) : null;
  };
