import { sameItems } from '@/lib/sameItems';

interface NamedRow {
  symbol: string;
}

/**
 * Keeps the order of a list while its prices move: sorted by change, a row would leave the place
 * where a finger is about to tap. The list is arranged when its first rows arrive and whenever the
 * user wishes for something else. Meanwhile rows still come, at the end, and go. `arranged` counts
 * the arrangements.
 */
export function createSteadyRows<Row extends NamedRow>() {
  let lastWish: readonly unknown[] | null = null;
  let times = 0;
  let places = new Map<string, number>();

  return (
    rows: readonly Row[],
    wish: readonly unknown[],
    arrange: (rows: readonly Row[]) => readonly Row[],
  ): { rows: readonly Row[]; arranged: number } => {
    const isAnew = !lastWish || !sameItems(wish, lastWish) || places.size === 0;
    lastWish = wish;
    if (isAnew) {
      places = new Map();
      times += 1;
    }
    for (const { symbol } of isAnew ? arrange(rows) : rows) {
      if (!places.has(symbol)) places.set(symbol, places.size);
    }
    const placeOf = ({ symbol }: Row) => places.get(symbol)!;
    return { rows: [...rows].sort((one, other) => placeOf(one) - placeOf(other)), arranged: times };
  };
}
