import type { MarketSort } from '../rows/sortAssets';

/** One tap each, beside the columns. */
export const SORT_CHIPS = [
  { labelKey: 'sheets.all', sort: { key: 'volume', dir: 'desc' } },
  { labelKey: 'sheets.gainers', sort: { key: 'change', dir: 'desc' } },
  { labelKey: 'sheets.losers', sort: { key: 'change', dir: 'asc' } },
] as const satisfies readonly { labelKey: string; sort: MarketSort }[];

export interface PickerSort {
  /** Of `SORT_CHIPS`. */
  chip: number;
  /** Wins over the chip. */
  column: MarketSort | null;
}

export const FIRST_SORT: PickerSort = { chip: 0, column: null };

export const sortInForce = ({ chip, column }: PickerSort): MarketSort =>
  column ?? SORT_CHIPS[chip]!.sort;

/** A second tap on the same column turns the order round. */
export function withColumnTapped(sort: PickerSort, key: 'volume' | 'change'): PickerSort {
  const isDescending = sort.column?.key === key && sort.column.dir === 'desc';
  return { ...sort, column: { key, dir: isDescending ? 'asc' : 'desc' } };
}
