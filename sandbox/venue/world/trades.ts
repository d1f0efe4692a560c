import type { Trade } from '@contract/venue';
import { fmtUnits } from './decimal';
import { midUnits, TICK_MS, timeOfTick, type Market, type Markets } from './markets';
import { mix, unit } from './random';

const RECENT_TICKS = 40;
const MOST_TRADES = 3;
/** In this share of all ticks one trade takes everything: neighbours on the tape differ in price. */
const WHOLE_TICKS = 0.85;
/** Trade ids are above 0 for all of the past that is listed. */
const FIRST_TICK = -(2 ** 30);

/** What others traded: at the mid, and as much as the candles count. Oldest first. */
export function tradesOfTicks(markets: Markets, market: Market, from: number, to: number): Trade[] {
  const trades: Trade[] = [];
  for (let tick = from; tick < to; tick++) {
    const key = mix(market.key, tick);
    const px = fmtUnits(midUnits(market, tick));
    let lots = market.path.volumeBefore(tick + 1) - market.path.volumeBefore(tick);
    for (let i = 0; i < MOST_TRADES && lots > 0; i++) {
      const isLast = i === MOST_TRADES - 1;
      const isWhole = isLast || unit(mix(key, 20 + i)) < WHOLE_TICKS;
      const taken = isWhole ? lots : Math.ceil(lots * (0.3 + 0.7 * unit(mix(key, i))));
      lots -= taken;
      trades.push({
        side: unit(mix(key, 10 + i)) < 0.5 ? 'B' : 'A',
        px,
        sz: fmtUnits(taken, market.szDecimals),
        time: timeOfTick(markets, tick) + Math.floor((i * TICK_MS) / MOST_TRADES),
        tid: (tick - FIRST_TICK) * MOST_TRADES + i + 1,
      });
    }
  }
  return trades;
}

/** Oldest first. */
export const recentTrades = (markets: Markets, market: Market): Trade[] =>
  tradesOfTicks(markets, market, markets.tick - RECENT_TICKS, markets.tick);
