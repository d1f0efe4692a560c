import type { AssetRow } from './assetRow';

export type MarketSortKey = 'volume' | 'funding' | 'change' | 'oi' | 'price';

export interface MarketSort {
  key: MarketSortKey;
  dir: 'asc' | 'desc';
}

const SORT_VALUE: Record<MarketSortKey, (row: AssetRow) => number> = {
  volume: ({ volume = 0 }) => volume,
  funding: ({ fundingRate = 0 }) => fundingRate,
  oi: ({ openInterest = 0 }) => openInterest,
  change: ({ change24hPct }) => change24hPct,
  price: ({ price }) => price,
};

/** A new list. Rows of the same value keep their order; those without a figure come last. */
export function sortAssets(
  rows: readonly AssetRow[],
  key: MarketSortKey,
  dir: MarketSort['dir'],
): AssetRow[] {
  const sign = dir === 'desc' ? -1 : 1;
  const place = (row: AssetRow) => {
    const value = sign * SORT_VALUE[key](row);
    return Number.isNaN(value) ? Infinity : value;
  };
  // Two infinite places have no difference.
  return [...rows].sort((one, other) => place(one) - place(other) || 0);
}
