import type { AssetRow } from './assetRow';
import type { ColumnSort } from './columnSort';

export type MarketSortKey = 'volume' | 'funding' | 'change' | 'oi' | 'price';

export type MarketSort = ColumnSort<MarketSortKey>;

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
  // Each figure once: a sort asks for it a dozen times.
  const placed = rows.map((row) => {
    const value = sign * SORT_VALUE[key](row);
    return { row, place: Number.isNaN(value) ? Infinity : value };
  });
  // Two infinite places have no difference.
  placed.sort((one, other) => one.place - other.place || 0);
  return placed.map(({ row }) => row);
}
