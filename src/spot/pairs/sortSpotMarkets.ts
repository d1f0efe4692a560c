import type { MarketSort } from '@/markets/rows/sortAssets';
import type { SpotMarket } from './spotMarkets';

export const NEW_LISTINGS_CAP = 30;

export type SpotSortKey = 'volume' | 'change' | 'price';

type Sortable = Pick<SpotMarket, 'index' | 'dayNtlVlm' | 'change24hPct' | 'midPx' | 'markPx'>;

const SORT_VALUE: Record<SpotSortKey, (market: Sortable) => number> = {
  volume: ({ dayNtlVlm }) => dayNtlVlm,
  // Without a change a pair stands below all others.
  change: ({ change24hPct }) => change24hPct ?? -Infinity,
  price: ({ midPx, markPx }) => midPx ?? markPx,
};

/** A new list. Pairs of the same value stand by their index, whichever way the list runs. */
export function sortSpotMarkets<Market extends Sortable>(
  markets: readonly Market[],
  key: SpotSortKey,
  dir: MarketSort['dir'],
): Market[] {
  const valueOf = SORT_VALUE[key];
  const sign = dir === 'desc' ? -1 : 1;
  return [...markets].sort((one, other) => {
    const [a, b] = [valueOf(one), valueOf(other)];
    return a === b ? one.index - other.index : sign * (a < b ? -1 : 1);
  });
}

/** The newest pairs. Those that were there when the app started follow by their index. */
export const newListingsOrder = <Market extends Pick<SpotMarket, 'index' | 'listedAt'>>(
  markets: readonly Market[],
  cap = NEW_LISTINGS_CAP,
): Market[] =>
  [...markets]
    .sort((one, other) => other.listedAt - one.listedAt || other.index - one.index)
    .slice(0, cap);
