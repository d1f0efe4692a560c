import type { Trade } from '@contract/venue';
import { fmtUnits } from './decimal';
import { midUnits, TICK_MS, tickFrom, timeOfTick, type Market, type Markets } from './markets';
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

const SAMPLES = 24;

/** In coins: the volume exactly, the side that took it as in some of the ticks. */
export function takerVolume(
  markets: Markets,
  market: Market,
  begin: number,
  end: number,
): { buy: string; sell: string } {
  const from = tickFrom(markets, begin);
  const to = Math.min(tickFrom(markets, end), markets.tick);
  if (from >= to) return { buy: '0', sell: '0' };
  let bought = 0;
  let traded = 0;
  for (let tick = from; tick < to; tick += Math.ceil((to - from) / SAMPLES)) {
    for (const { side, sz } of tradesOfTicks(markets, market, tick, tick + 1)) {
      traded += Number(sz);
      if (side === 'B') bought += Number(sz);
    }
  }
  const lots = market.path.volumeBefore(to) - market.path.volumeBefore(from);
  const buy = Math.round((lots * bought) / traded);
  return { buy: fmtUnits(buy, market.szDecimals), sell: fmtUnits(lots - buy, market.szDecimals) };
}
