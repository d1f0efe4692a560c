import type { BookLevel, BookLevels } from '@/venue/l2/bookLevels';

/** Levels shown on each side beside an order form. */
export const BOOK_ROWS = 6;

export interface BookRow extends BookLevel {
  /** How much of the row its depth bar covers, in whole percent. */
  depthPct: number;
}

export interface BookRows {
  /** Both from the best price outward. */
  asks: readonly BookRow[];
  bids: readonly BookRow[];
  /** What of all coins on offer here is wanted, in percent. */
  bidShare: number;
}

export function bookRows(book: BookLevels | null, levels = BOOK_ROWS): BookRows {
  const asks = book?.asks.slice(0, levels) ?? [];
  const bids = book?.bids.slice(0, levels) ?? [];
  const deepest = Math.max(sum(asks, notional), sum(bids, notional));
  const [bidSize, askSize] = [sum(bids, size), sum(asks, size)];
  const total = bidSize + askSize;
  return {
    asks: withDepth(asks, deepest),
    bids: withDepth(bids, deepest),
    bidShare: total > 0 ? (bidSize / total) * 100 : 50,
  };
}

/** The bar of a level counts everything that an order has to take to get there. */
function withDepth(levels: readonly BookLevel[], deepest: number): BookRow[] {
  let cumulative = 0;
  return levels.map((level) => {
    cumulative += notional(level);
    const depthPct = deepest > 0 ? Math.round(Math.min(1, cumulative / deepest) * 100) : 0;
    return { ...level, depthPct };
  });
}

export const notional = ({ price, size }: BookLevel): number => price * size;
const size = (level: BookLevel): number => level.size;

const sum = (levels: readonly BookLevel[], figure: (level: BookLevel) => number): number =>
  levels.reduce((total, level) => total + figure(level), 0);
