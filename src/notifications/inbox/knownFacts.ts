import type { NotificationData } from '@contract/backend';
import { useQuery } from '@tanstack/react-query';
import { queryClient } from '@/core/cache/queryClient';
import { cachedMarketList } from '@/execution/markets/signableMarket';
import { dSign } from '@/lib/exactDecimal';
import { hlCoin, isVenueSpotCoin } from '@/lib/venueCoin';
import { fillEnd } from '@/portfolio/today/coinStretches';
import { heardFills } from '@/portfolio/today/heardFills';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import { spotMarketsQuery } from '@/spot/pairs/useSpotMarkets';
import type { UserFill } from '@/venue/history/fills';
import type { TextOptions } from './notificationText';

const isOfSpot = (data: NotificationData | undefined): boolean => data?.assetClass === 'spot';

/**
 * What the app knows of a notification on screen: how its market is written, and whether a position ended.
 * Only news of coins cost a read: that of the list of pairs, once.
 */
export function useKnownFacts(data: NotificationData | undefined): TextOptions {
  const { data: pairs } = useQuery({
    ...spotMarketsQuery,
    enabled: isOfSpot(data),
    staleTime: Infinity,
  });
  return knownFacts(pairs);
}

/** The same for one that nobody has on screen yet. Without an answer its pair has no name. */
export async function readKnownFacts(data: NotificationData): Promise<TextOptions> {
  const pairs = isOfSpot(data)
    ? await queryClient.ensureQueryData(spotMarketsQuery).catch(() => undefined)
    : undefined;
  return knownFacts(pairs);
}

const knownFacts = (pairs: readonly SpotMarket[] = []): TextOptions => ({
  spotPairName(index) {
    const pair = pairs.find((listed) => listed.index === index);
    return pair ? spotPairName(pair) : null;
  },
  szDecimalsOf: (coin) =>
    cachedMarketList()?.assets.find(({ symbol }) => hlCoin(symbol) === coin)?.szDecimals,
  hasClosed: (oid) =>
    heardFills.getState().some(({ fill }) => String(fill.oid) === oid && closesPosition(fill)),
});

/** Of a coin that is sold out nobody would say so. */
const closesPosition = (fill: UserFill): boolean =>
  !isVenueSpotCoin(fill.coin) && dSign(fillEnd(fill)) === 0;
