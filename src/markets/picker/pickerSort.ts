import type { ColumnSort } from '../rows/columnSort';

/** By the two columns of every picker. */
export type PickerOrder = ColumnSort<'volume' | 'change'>;

/** One tap each, beside the columns. */
export const SORT_CHIPS = [
  { labelKey: 'sheets.all', sort: { key: 'volume', dir: 'desc' } },
  { labelKey: 'sheets.gainers', sort: { key: 'change', dir: 'desc' } },
  { labelKey: 'sheets.losers', sort: { key: 'change', dir: 'asc' } },
] as const satisfies readonly { labelKey: string; sort: PickerOrder }[];

export interface PickerSort {
  /** Of `SORT_CHIPS`. */
  chip: number;
  /** Wins over the chip. */
  column: PickerOrder | null;
}

export const FIRST_SORT: PickerSort = { chip: 0, column: null };

export const sortInForce = ({ chip, column }: PickerSort): PickerOrder =>
  column ?? SORT_CHIPS[chip]!.sort;
