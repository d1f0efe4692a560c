import type { BookLevel, BookLevels } from '@/venue/l2/bookLevels';

const LEVELS = 11;
/** A book of tiny sizes does not fill its rows. */
const LEAST_SCALE = 1;

export interface LadderLevel extends BookLevel {
  /** How much of the row its bar covers. */
  depthPct: number;
}

interface BookLadder {
  /** From the top down: the best ask stands last, beside the spread. */
  asks: readonly (LadderLevel | null)[];
  bids: readonly (LadderLevel | null)[];
  /** Null without two sides that are apart. */
  spread: number | null;
}

/** The best levels of a book, each side as long as the other: null keeps the place of a missing one. */
export function bookLadder(book: BookLevels | null): BookLadder {
  const bids = book?.bids.slice(0, LEVELS) ?? [];
  const asks = book?.asks.slice(0, LEVELS) ?? [];
  const scale = Math.max(LEAST_SCALE, ...[...bids, ...asks].map(({ size }) => size));
  const rows = (side: readonly BookLevel[]) =>
    Array.from({ length: LEVELS }, (_, place) => {
      const level = side[place];
      return level ? { ...level, depthPct: Math.round((100 * level.size) / scale) } : null;
    });
  const [bid, ask] = [bids[0], asks[0]];
  return {
    asks: rows(asks).reverse(),
    bids: rows(bids),
    spread: bid && ask && ask.price > bid.price ? ask.price - bid.price : null,
  };
}
