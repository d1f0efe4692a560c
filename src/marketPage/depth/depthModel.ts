import type { BookLevel, BookLevels } from '@/venue/l2/bookLevels';

/** Taken from each side. */
const DEPTH_LEVELS = 60;
/** A settled figure stays while it is off by less than this share: the drawing does not breathe. */
const DEPTH_SETTLE_RATIO = 0.2;
/** The room above a curve that reaches the settled maximum, as a share of it. */
const HEADROOM = 0.07;
/** Of the middle price, so that a book of one level has a width. */
const LEAST_HALF_RANGE = 1e-6;

/** A price, and all that is on offer from the best one to it. */
export interface DepthPoint {
  price: number;
  cum: number;
}

export interface DepthModel {
  /** Both from the best price outward, as far as the drawing reaches. */
  bids: readonly DepthPoint[];
  asks: readonly DepthPoint[];
  /** The top of the scale of amounts. */
  max: number;
  mid: number;
  /** The prices at the left and the right edge: as far from the middle. */
  lo: number;
  hi: number;
  /** In percent of the middle; null where one side is empty. */
  spread: number | null;
}

/** Null for an empty book. The last model gives the scales that stay while they nearly fit. */
export function depthModel(book: BookLevels | null, last: DepthModel | null): DepthModel | null {
  const allBids = points(book?.bids);
  const allAsks = points(book?.asks);
  const bid = allBids[0]?.price;
  const ask = allAsks[0]?.price;
  const mid = bid && ask ? (bid + ask) / 2 : (bid ?? ask);
  if (!mid) return null;

  const reaches = [allBids, allAsks].map((side) => Math.abs((side.at(-1)?.price ?? mid) - mid));
  const reach = Math.min(...reaches.filter((far) => far > 0), Infinity);
  const halfRange = settle(
    last && (last.hi - last.lo) / 2,
    Math.max(Number.isFinite(reach) ? reach : 0, mid * LEAST_HALF_RANGE),
  );
  const lo = mid - halfRange;
  const hi = mid + halfRange;
  const bids = allBids.filter(({ price }) => price >= lo);
  const asks = allAsks.filter(({ price }) => price <= hi);

  const deepest = Math.max(bids.at(-1)?.cum ?? 0, asks.at(-1)?.cum ?? 0, 1e-9);
  const settled = settle(last && last.max, deepest);
  return {
    bids,
    asks,
    max: deepest > settled * (1 + HEADROOM) ? deepest : settled,
    mid,
    lo,
    hi,
    spread: bid && ask ? ((ask - bid) / mid) * 100 : null,
  };
}

function points(levels: readonly BookLevel[] = []): DepthPoint[] {
  let cum = 0;
  return levels.slice(0, DEPTH_LEVELS).map(({ price, size }) => ({ price, cum: (cum += size) }));
}

export function settle(previous: number | null, next: number): number {
  if (!(next > 0)) return previous ?? 1;
  if (previous === null || !(previous > 0)) return next;
  return Math.abs(next - previous) / previous > DEPTH_SETTLE_RATIO ? next : previous;
}

/** What can be had up to a price. */
export function cumAt(side: readonly DepthPoint[], price: number, isBid: boolean): number {
  const beyond = side.findIndex((point) => (isBid ? point.price < price : point.price > price));
  return (beyond < 0 ? side.at(-1) : side[beyond - 1])?.cum ?? 0;
}

export interface DepthSelection {
  /** The distance of both prices from the middle, in percent of it. */
  distance: number;
  bid: DepthPoint;
  ask: DepthPoint;
}

/** What lies as far from the middle as a finger does, on both sides. */
export function depthSelection(model: DepthModel, share: number): DepthSelection {
  const { mid, lo, hi, bids, asks } = model;
  const reach = (hi - lo) / 2;
  const off = Math.min(1, Math.abs(share * 2 - 1)) * reach;
  // At the edge itself, the edge: a sum that is off by the last digit would miss its level.
  const bidPrice = off === reach ? lo : mid - off;
  const askPrice = off === reach ? hi : mid + off;
  return {
    distance: (off / mid) * 100,
    bid: { price: bidPrice, cum: cumAt(bids, bidPrice, true) },
    ask: { price: askPrice, cum: cumAt(asks, askPrice, false) },
  };
}
