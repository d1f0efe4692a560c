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
    // What the arrangement leaves out stands behind it.
    for (const row of isAnew ? [...arrange(rows), ...rows] : rows) {
      const key = keyOf(row);
      if (!places.has(key)) places.set(key, places.size);
    }
    const placeOf = (row: Row) => places.get(keyOf(row))!;
    const next = [...rows].sort((one, other) => placeOf(one) - placeOf(other));
    if (!sameItems(shown, next)) shown = next;
    return { rows: shown, arranged: times };
  };
}
