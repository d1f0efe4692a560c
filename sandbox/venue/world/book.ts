import type { BookDiff, BookLevel, BookSides } from '@contract/venue';
import { fmtUnits } from './decimal';
import { midUnits, tickSize, type Market } from './markets';
import { mix, unit } from './random';
import type { Order } from './records';

const LEVELS = 100;
/** In USDC, at depth 1. */
const USUAL_LEVEL_VALUE = 1_500;

/** Price and size in whole numbers of 10⁻⁸. */
export interface Level {
  px: number;
  sz: number;
}

/** Both sides best first. */
export interface Book {
  bids: Level[];
  asks: Level[];
}

/** The last book of each market: many ask for the same one. */
const latest = new WeakMap<Market, { mid: number; depth: number; book: Book }>();

export function bookAt(market: Market, tick: number): Book {
  if (market.delisted) return { bids: [], asks: [] };
  const mid = midUnits(market, tick);
  const known = latest.get(market);
  if (known?.mid === mid && known.depth === market.depth) return known.book;
  const book = buildBook(market, mid);
  latest.set(market, { mid, depth: market.depth, book });
  return book;
}

/** Built around the mid. A price always has the same size, so a moving book changes at its edges. */
function buildBook(market: Market, mid: number): Book {
  const bids: Level[] = [];
  const asks: Level[] = [];
  let bid = mid;
  let ask = mid;
  for (let i = 0; i < LEVELS; i++) {
    ask += tickSize(market, ask);
    asks.push({ px: ask, sz: sizeAt(market, ask) });
    bid -= tickSize(market, bid - 1);
    if (bid > 0) bids.push({ px: bid, sz: sizeAt(market, bid) });
  }
  return { bids, asks };
}

/**
 * The levels that an order at this price matches. Fills do not thin the book out, but an order that
 * has taken a level has had it: the rest waits until the price comes further.
 */
export function matchingLevels(
  market: Market,
  tick: number,
  { isBuy, px, tookFrom }: Pick<Order, 'isBuy' | 'px' | 'tookFrom'>,
): Level[] {
  const book = bookAt(market, tick);
  const bound = Number(px);
  return isBuy
    ? book.asks.filter((level) => level.px <= bound && (tookFrom === null || level.px < tookFrom))
    : book.bids.filter((level) => level.px >= bound && (tookFrom === null || level.px > tookFrom));
}

/** Prices rounded away from the mid to this many figures, sizes summed. */
export function aggregated(book: Book, figures: number | undefined): Book {
  if (!figures) return book;
  return {
    bids: merged(book.bids, figures, Math.floor),
    asks: merged(book.asks, figures, Math.ceil),
  };
}

export function bookSides({ bids, asks }: Book, levels = LEVELS): BookSides {
  return [bids.slice(0, levels).map(fmtLevel), asks.slice(0, levels).map(fmtLevel)];
}

export const fmtLevel = ({ px, sz }: Level): BookLevel => ({ px: fmtUnits(px), sz: fmtUnits(sz) });

export function bookDiff(coin: string, time: number, before: Book, after: Book): BookDiff {
  const bids = sideDiff(before.bids, after.bids);
  const asks = sideDiff(before.asks, after.asks);
  return { c: coin, t: time, l: [bids.set, asks.set], r: [bids.gone, asks.gone] };
}

function sideDiff(before: Level[], after: Level[]) {
  const old = new Map(before.map(({ px, sz }) => [px, sz]));
  const set = after
    .filter(({ px, sz }) => old.get(px) !== sz)
    .map(({ px, sz }) => ({ p: fmtUnits(px), s: fmtUnits(sz) }));
  const kept = new Set(after.map(({ px }) => px));
  const gone = before.flatMap(({ px }, position) => (kept.has(px) ? [] : [position]));
  return { set, gone };
}

function sizeAt(market: Market, px: number): number {
  const lot = 10 ** (8 - market.szDecimals);
  const share = 0.3 + 1.4 * unit(mix(market.key, Math.round(px / tickSize(market, px))));
  const coins = (USUAL_LEVEL_VALUE * share * market.depth) / (px / 1e8);
  return Math.max(1, Math.round((coins * 1e8) / lot)) * lot;
}

function merged(levels: Level[], figures: number, round: (value: number) => number): Level[] {
  const sums: Level[] = [];
  for (const { px, sz } of levels) {
    let step = 1;
    while (px >= step * 10 ** figures) step *= 10;
    const rounded = round(px / step) * step;
    const last = sums.at(-1);
    if (last?.px === rounded) last.sz += sz;
    else if (rounded > 0) sums.push({ px: rounded, sz });
  }
  return sums;
}
