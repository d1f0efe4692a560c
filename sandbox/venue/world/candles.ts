/*
 * Works candles out on demand from a market's price path. `candles` walks backwards from the
 * newest opening, with `openingOf` giving each boundary and `candleFrom` the figures, then
 * reverses what it found. Nothing is kept between calls, so a running candle changes as
 * `markets.tick` advances.
 */
import type { Candle, CandleInterval } from '@contract/venue';
import { fmtUnits } from './decimal';
import {
  firstTick,
  midExtremes,
  midUnits,
  tickFrom,
  timeOfTick,
  type Market,
  type Markets,
} from './markets';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;
const MOST_CANDLES = 5_000;

/** `1M` is a calendar month; weeks begin on Monday. */
const LENGTHS: Record<Exclude<CandleInterval, '1M'>, number> = {
  '1m': MINUTE_MS,
  '3m': 3 * MINUTE_MS,
  '5m': 5 * MINUTE_MS,
  '15m': 15 * MINUTE_MS,
  '30m': 30 * MINUTE_MS,
  '1h': HOUR_MS,
  '2h': 2 * HOUR_MS,
  '4h': 4 * HOUR_MS,
  '8h': 8 * HOUR_MS,
  '12h': 12 * HOUR_MS,
  '1d': DAY_MS,
  '3d': 3 * DAY_MS,
  '1w': 7 * DAY_MS,
};
/**
 * The epoch fell on a Thursday, so the first Monday came four days later.
 */
const FIRST_MONDAY_MS = 4 * DAY_MS;

export const INTERVALS = [...Object.keys(LENGTHS), '1M'] as CandleInterval[];

/** Those that begin within the span, oldest first; the newest 5000 when there are more. */
export function candles(
  markets: Markets,
  market: Market,
  interval: CandleInterval,
  startTime: number,
  endTime: number,
): Candle[] {
  const listedAt = timeOfTick(markets, firstTick(market));
  // A candle already open at `startTime` is left out, as is one that began before the listing.
  const oldest = Math.max(startTime, listedAt);
  const found: Candle[] = [];
  let open = openingOf(interval, Math.min(endTime, timeOfTick(markets, markets.tick)));
  while (open >= oldest && found.length < MOST_CANDLES) {
    const candle = candleFrom(markets, market, interval, open);
    if (candle) found.push(candle);
    // One ms before an opening lies in the previous candle, whatever its length, months included.
    open = openingOf(interval, open - 1);
  }
  return found.reverse();
}

/** Null before the first tick of the candle. */
export function candleFrom(
  markets: Markets,
  market: Market,
  interval: CandleInterval,
  open: number,
): Candle | null {
  const from = tickFrom(markets, open);
  // `to` is exclusive, so the current tick still counts: at tick 10, a candle opening on tick 11
  // has `from` 11 and `to` 11, hence null.
  const to = Math.min(tickFrom(markets, endOf(interval, open)), markets.tick + 1);
  if (from >= to) return null;
  const { high, low } = midExtremes(market, from, to);
  // Trades are made known when their tick is over.
  const lots =
    market.path.volumeBefore(Math.min(to, markets.tick)) - market.path.volumeBefore(from);
  return {
    t: open,
    o: fmtUnits(midUnits(market, from)),
    h: fmtUnits(high),
    l: fmtUnits(low),
    c: fmtUnits(midUnits(market, to - 1)),
    v: fmtUnits(lots, market.szDecimals),
  };
}

/** When the candle began that this moment belongs to. */
export function openingOf(interval: CandleInterval, time: number): number {
  if (interval === '1M') {
    const date = new Date(time);
    return Date.UTC(date.getUTCFullYear(), date.getUTCMonth());
  }
  const length = LENGTHS[interval];
  const offset = interval === '1w' ? FIRST_MONDAY_MS : 0;
  // Flooring also holds before the offset: for `1w`, day 3 gives floor(-1 / 7) = -1, so the week
  // opened on day -3, a Monday.
  return Math.floor((time - offset) / length) * length + offset;
}

function endOf(interval: CandleInterval, open: number): number {
  if (interval !== '1M') return open + LENGTHS[interval];
  const date = new Date(open);
  // Month 12 rolls over into January of the next year.
  return Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1);
}
