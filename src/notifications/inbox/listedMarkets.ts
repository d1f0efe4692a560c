import type { NotificationData } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { cachedMarketList } from '@/execution/markets/signableMarket';
import { hlCoin } from '@/lib/venueCoin';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { spotMarketsQuery } from '@/spot/pairs/useSpotMarkets';
import type { TextOptions } from './notificationText';

const isOfSpot = (data: NotificationData | undefined): boolean => data?.assetClass === 'spot';

/** What names the markets of a notification on screen. The list of pairs is read once, if it takes one. */
export function useListedMarkets(data: NotificationData | undefined): TextOptions {
  const { data: pairs } = useQuery({
    ...spotMarketsQuery,
    enabled: isOfSpot(data),
    staleTime: Infinity,
  });
  return listedMarkets(pairs);
}

/** The same for one that nobody has on screen yet. Without an answer its pair has no name. */
export async function readListedMarkets(data: NotificationData): Promise<TextOptions> {
  const pairs = isOfSpot(data)
    ? await queryClient.ensureQueryData(spotMarketsQuery).catch(() => undefined)
    : undefined;
  return listedMarkets(pairs);
}

const listedMarkets = (pairs: readonly SpotMarket[] = []): TextOptions => ({
  spotPairName(index) {
    const pair = pairs.find((listed) => listed.index === index);
    return pair ? spotPairName(pair) : null;
  },
  szDecimalsOf: (coin) =>
    cachedMarketList()?.assets.find(({ symbol }) => hlCoin(symbol) === coin)?.szDecimals,
});
