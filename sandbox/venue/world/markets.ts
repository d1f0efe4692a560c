import type { Fixed } from './decimal';
import {
  buildListings,
  buildTokens,
  type Listing,
  type ListingOptions,
  type Token,
} from './listings';
import { createPricePath, type PricePath } from './pricePath';
import { keyOf } from './random';

export const TICK_MS = 500;
const TICKS_PER_DAY = 86_400_000 / TICK_MS;
/** Candles reach this far back. */
const LISTED_TICKS_AGO = 3 * 365 * TICKS_PER_DAY;
/** The mark follows the mid at a distance, and the oracle the mark. */
const MARK_LAG_TICKS = 6;
const ORACLE_LAG_TICKS = 40;

export interface Market extends Listing {
  /** 1 is the usual book. */
  depth: number;
  delisted: boolean;
  key: number;
  path: PricePath;
  /** The price jumps made by hand, oldest first: from this tick on, prices are this many times the path. */
  jumps: { tick: number; factor: number }[];
}

export interface Markets {
  list: Market[];
  byCoin: Map<string, Market>;
  byAsset: Map<number, Market>;
  /** What the spot wallet can hold. */
  tokens: Token[];
  /** When tick 0 was, in ms. */
  startedAt: number;
  /** Prices stand still between ticks: what is read now is what the streams said last. */
  tick: number;
}

export function createMarkets(options: ListingOptions & { startedAt: number }): Markets {
  const { seed, startedAt } = options;
  const list = buildListings(options).map((listing): Market => {
    const lots = (listing.dailyVolume / listing.openingPrice) * 10 ** listing.szDecimals;
    const key = keyOf(seed, listing.underlying);
    const swingPerTick = listing.dailySwing / 100 / Math.sqrt(TICKS_PER_DAY);
    return {
      ...listing,
      depth: 1,
      delisted: false,
      key,
      path: createPricePath(key, swingPerTick, lots / TICKS_PER_DAY),
      jumps: [{ tick: -LISTED_TICKS_AGO, factor: 1 }],
    };
  });
  return {
    list,
    byCoin: new Map(list.map((market) => [market.coin, market])),
    byAsset: new Map(list.map((market) => [market.assetId, market])),
    tokens: buildTokens(options),
    startedAt,
    tick: 0,
  };
}

export const isSpot = (market: Listing): boolean => market.baseToken !== null;

export const isDex = ({ list }: Markets, dex: string): boolean =>
  list.some((market) => market.dex === dex);

export const firstTick = (market: Market): number => market.jumps[0]!.tick;

export const timeOfTick = (markets: Markets, tick: number): number =>
  markets.startedAt + tick * TICK_MS;

/** The first tick at or after this time. */
export const tickFrom = (markets: Markets, time: number): number =>
  Math.ceil((time - markets.startedAt) / TICK_MS);

export function midPx(market: Market, tick: number): Fixed {
  return BigInt(midUnits(market, tick));
}

export function markPx(market: Market, tick: number): Fixed {
  return laggingPx(market, tick, MARK_LAG_TICKS);
}

export function oraclePx(market: Market, tick: number): Fixed {
  return laggingPx(market, tick, ORACLE_LAG_TICKS);
}

/** The mid in whole numbers of 10⁻⁸, which a double holds exactly. */
export function midUnits(market: Market, tick: number): number {
  return onTick(market, market.path.priceAt(tick) * jumpFactor(market, tick));
}

/** The highest and lowest mid over the ticks from `from` up to `to`, without `to`. */
export function midExtremes(market: Market, from: number, to: number) {
  let high = -Infinity;
  let low = Infinity;
  for (const [index, { tick, factor }] of market.jumps.entries()) {
    const start = Math.max(from, tick);
    const end = Math.min(to, market.jumps[index + 1]?.tick ?? to);
    if (start >= end) continue;
    const piece = market.path.extremes(start, end);
    high = Math.max(high, piece.high * factor);
    low = Math.min(low, piece.low * factor);
  }
  return { high: onTick(market, high), low: onTick(market, low) };
}

/** From this tick on the mid is this price, and wanders on from there. */
export function jumpTo(market: Market, tick: number, price: string): void {
  if (!(Number(price) > 0)) throw new Error(`No price: ${price}`);
  const factor = Number(price) / (market.path.priceAt(tick) * market.openingPrice);
  while (market.jumps.length > 1 && market.jumps.at(-1)!.tick >= tick) market.jumps.pop();
  market.jumps.push({ tick, factor });
}

/** The step between two prices near this one: five figures, but never more than a whole USDC. */
export function tickSize(market: Listing, units: number): number {
  const decimals = (isSpot(market) ? 8 : 6) - market.szDecimals;
  let step = 10 ** (8 - decimals);
  while (step < 1e8 && units >= step * 1e5) step *= 10;
  return step;
}

export const isOnTick = (market: Listing, px: Fixed): boolean =>
  px > 0n && px % BigInt(tickSize(market, Number(px))) === 0n;

export const lotSize = (market: Listing): Fixed => 10n ** BigInt(8 - market.szDecimals);

function laggingPx(market: Market, tick: number, lag: number): Fixed {
  // A jump made by hand reaches the mark at once: whoever jumps a price wants to see what follows.
  return BigInt(onTick(market, market.path.priceAt(tick - lag) * jumpFactor(market, tick)));
}

function jumpFactor(market: Market, tick: number): number {
  const { jumps } = market;
  let index = jumps.length - 1;
  while (index > 0 && jumps[index]!.tick > tick) index--;
  return jumps[index]!.factor;
}

/** `relative` is a multiple of the opening price. */
function onTick(market: Market, relative: number): number {
  const units = relative * market.openingPrice * 1e8;
  const step = tickSize(market, units);
  return Math.max(step, Math.round(units / step) * step);
}
