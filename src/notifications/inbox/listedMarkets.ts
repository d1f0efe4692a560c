import { queryClient } from '@/core/cache/queryClient';
import { cachedMarketList } from '@/execution/markets/signableMarket';
import { hlCoin } from '@/lib/venueCoin';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { SPOT_MARKETS_QUERY_KEY } from '@/spot/pairs/useSpotMarkets';
import type { TextOptions } from './notificationText';

/** By the lists of markets that the app has read last; reads none for it. */
export const listedMarkets: TextOptions = {
  spotPairName(index) {
    const pairs = queryClient.getQueryData<SpotMarket[]>(SPOT_MARKETS_QUERY_KEY);
    const pair = pairs?.find((listed) => listed.index === index);
    return pair ? spotPairName(pair) : null;
  },
  szDecimalsOf: (coin) =>
    cachedMarketList()?.assets.find(({ symbol }) => hlCoin(symbol) === coin)?.szDecimals,
};
