/** The column by which a list is sorted, and which way. */
export interface ColumnSort<Key extends string> {
  key: Key;
  dir: 'asc' | 'desc';
}

/** A second tap on the same column turns the order round. */
export const withColumnTapped = <Key extends string>(
  sort: ColumnSort<Key> | null,
  key: Key,
): ColumnSort<Key> => ({
  key,
  dir: sort?.key === key && sort.dir === 'desc' ? 'asc' : 'desc',
});
