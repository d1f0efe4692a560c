import { isVenueSpotCoin } from '@/lib/venueCoin';
import { spotPairName } from '@/spot/pairs/spotMarkets';
import { useSpotMarkets } from '@/spot/pairs/useSpotMarkets';
import type { UserFill } from '@/venue/history/fills';
import type { SpotFillLabel, SpotFillLabels } from './sums/countedFills';

interface KnownSpotPairs {
  labels: SpotFillLabels;
  /** There are spot trades, and nothing tells what they were. */
  areMissing: boolean;
}

/** The spot pairs by name. They are read only for somebody who has traded one. */
export function useSpotFillLabels(fills: readonly UserFill[] | undefined): KnownSpotPairs {
  const hasSpotFill = fills?.some(({ coin }) => isVenueSpotCoin(coin)) ?? false;
  const { data, refused } = useSpotMarkets(hasSpotFill);
  const markets = hasSpotFill && !refused ? data : undefined;
  // As a text, names stay the same when a price in the list moves, and so do all sums.
  const names = JSON.stringify(
    markets?.map((market): [string, SpotFillLabel] => [
      market.wireCoin,
      { label: spotPairName(market), logo: market.logo },
    ]) ?? [],
  );
  const labels = new Map(JSON.parse(names) as [string, SpotFillLabel][]);
  return { labels, areMissing: hasSpotFill && !markets };
}
