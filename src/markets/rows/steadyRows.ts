import { sameItems } from '@/lib/sameItems';

/**
 * Keeps the order of a list while its prices move: sorted by change, a row would leave the place
 * where a finger is about to tap. The list is arranged when its first rows arrive and whenever the
 * wish is another one. Meanwhile rows still come, at the end, and go; while nothing is held, that
 * arranges the list too. `arranged` counts the arrangements.
 */
export function createSteadyRows<Row>(
  keyOf: (row: Row) => string,
  isHeld: () => boolean = () => true,
) {
  let lastWish: readonly unknown[] | null = null;
  let times = 0;
  let places = new Map<string, number>();
  let shown: readonly Row[] = [];

  const hasOtherRows = (rows: readonly Row[]) =>
    rows.length !== shown.length || rows.some((row) => !places.has(keyOf(row)));

  return (
    rows: readonly Row[],
    wish: readonly unknown[],
    arrange: (rows: readonly Row[]) => readonly Row[],
  ): { rows: readonly Row[]; arranged: number } => {
    const isAnew =
      !lastWish ||
      !sameItems(wish, lastWish) ||
      places.size === 0 ||
      (!isHeld() && hasOtherRows(rows));
    lastWish = wish;
    if (isAnew) {
      places = new Map();
      times += 1;
    }
    const place = (row: Row): number => {
      const key = keyOf(row);
      const known = places.get(key);
      if (known !== undefined) return known;
      places.set(key, places.size);
      return places.size - 1;
    };
    // What the arrangement leaves out stands behind it.
    if (isAnew) arrange(rows).forEach(place);
    const byPlace: Row[] = [];
    for (const row of rows) byPlace[place(row)] = row;
    const next = byPlace.filter(() => true); // rows that have gone have left holes
    if (!sameItems(shown, next)) shown = next;
    return { rows: shown, arranged: times };
  };
}
