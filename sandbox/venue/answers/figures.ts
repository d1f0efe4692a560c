/*
 * Derives the figures of a market from the market itself and a tick: prices, extremes and volumes
 * of a day, funding and open interest. `marketFigures` and `assetCtx` describe the present tick
 * and `figuresAt` a past one, with shared helpers for volumes and open interest so that the
 * answers agree.
 */
import type { AssetCtx, SpotAssetCtx } from '@contract/venue';
import { fundingRate, hoursOn, nextFundingHour } from '../accounts/funding';
import { fmtFixed, fmtUnits } from '../world/decimal';
import {
  isSpot,
  markPx,
  midExtremes,
  midPx,
  midUnits,
  oraclePx,
  TICK_MS,
  tickFrom,
  timeOfTick,
  type Market,
  type Markets,
} from '../world/markets';
import { mix, unit } from '../world/random';

const DAY_TICKS = 86_400_000 / TICK_MS;
const SAMPLES_A_DAY = 8;

/** All decimal texts; `openInterest` in coins, the volumes in USDC and in coins. */
export interface MarketFigures {
  midPx: string;
  markPx: string;
  oraclePx: string;
  prevDayPx: string;
  high24h: string;
  low24h: string;
  funding: string;
  dayNtlVlm: string;
  dayBaseVlm: string;
  openInterest: string;
}

/** In USDC. */
export interface MarketPrices {
  mid: number;
  mark: number;
  oracle: number;
  dayBefore: number;
}

/**
 * Plain numbers for calculating, not texts: 150,000,000 units read 1.5.
 */
export const marketPrices = ({ tick }: Markets, market: Market): MarketPrices => ({
  mid: midUnits(market, tick) / 1e8,
  mark: Number(markPx(market, tick)) / 1e8,
  oracle: Number(oraclePx(market, tick)) / 1e8,
  dayBefore: midUnits(market, tick - DAY_TICKS) / 1e8,
});

/** What the figures were at a moment of the past. */
export function figuresAt(markets: Markets, market: Market, time: number) {
  // A time still to come is answered with the present tick.
  const tick = Math.min(tickFrom(markets, time), markets.tick);
  return {
    markPx: fmtFixed(markPx(market, tick)),
    oraclePx: fmtFixed(oraclePx(market, tick)),
    openInterest: openInterest(markets, market, nextFundingHour(timeOfTick(markets, tick))),
  };
}

export function marketFigures(markets: Markets, market: Market): MarketFigures {
  const { tick } = markets;
  const { high, low } = midExtremes(market, tick - DAY_TICKS, tick + 1);
  const hour = nextFundingHour(timeOfTick(markets, tick));
  // A spot market has neither funding nor open interest, and shows `0` for both here; `assetCtx`
  // leaves the two fields out instead.
  return {
    midPx: fmtFixed(midPx(market, tick)),
    markPx: fmtFixed(markPx(market, tick)),
    oraclePx: fmtFixed(oraclePx(market, tick)),
    prevDayPx: fmtUnits(midUnits(market, tick - DAY_TICKS)),
    high24h: fmtUnits(high),
    low24h: fmtUnits(low),
    funding: isSpot(market) ? '0' : fmtFixed(fundingRate(markets, market, hour)),
    ...dayVolumes(market, tick),
    openInterest: isSpot(market) ? '0' : openInterest(markets, market, hour),
  };
}

export function assetCtx(markets: Markets, market: Market): AssetCtx {
  const { tick } = markets;
  const prices = {
    markPx: fmtFixed(markPx(market, tick)),
    midPx: market.delisted ? null : fmtFixed(midPx(market, tick)),
    prevDayPx: fmtUnits(midUnits(market, tick - DAY_TICKS)),
    ...dayVolumes(market, tick),
  };
  if (isSpot(market)) return { ...prices, circulatingSupply: circulatingSupply(market) };
  const hour = nextFundingHour(timeOfTick(markets, tick));
  return {
    ...prices,
    oraclePx: fmtFixed(oraclePx(market, tick)),
    funding: fmtFixed(fundingRate(markets, market, hour)),
    openInterest: openInterest(markets, market, hour),
  };
}

export function spotAssetCtx(markets: Markets, market: Market): SpotAssetCtx {
  const { markPx, midPx, prevDayPx, dayNtlVlm } = assetCtx(markets, market);
  const supply = circulatingSupply(market);
  return { coin: market.coin, markPx, midPx, prevDayPx, dayNtlVlm, circulatingSupply: supply };
}

/** In coins exactly; in USDC at the prices of eight moments of the day. */
function dayVolumes(market: Market, tick: number) {
  // `volumeBefore` is a running count, so the difference of two readings is the volume of the day,
  // in lots. With two size decimals, 250 lots are 2.5 coins.
  const lots = market.path.volumeBefore(tick) - market.path.volumeBefore(tick - DAY_TICKS);
  const base = lots * 10 ** -market.szDecimals;
  let prices = 0;
  // Steps back through the eighths of a day. If an eighth were 100 ticks, tick 730 would sample
  // 700, 600 and so on down to 0, and tick 731 the same.
  for (let i = 0; i < SAMPLES_A_DAY; i++) {
    // At fixed moments, so that the figure does not jump about with every tick.
    const sample = Math.floor(tick / (DAY_TICKS / SAMPLES_A_DAY) - i) * (DAY_TICKS / SAMPLES_A_DAY);
    prices += midUnits(market, sample) / 1e8;
  }
  // The volume in USDC is coins times the mean sample, rounded to whole dollars: 2.5 coins at a
  // mean of 100 give 250.
  return {
    dayNtlVlm: String(Math.round((base * prices) / SAMPLES_A_DAY)),
    dayBaseVlm: fmtUnits(lots, market.szDecimals),
  };
}

function openInterest(markets: Markets, market: Market, hour: number): string {
  // Starts from 40% of a day's volume in coins: 1,000,000 USDC a day at an opening price of 10
  // gives 40,000. A sway of 0.5 leaves that as it is. The sway depends on the market and the hour,
  // so the figure holds still between hours.
  const coins = (market.dailyVolume / market.openingPrice) * 0.4;
  const sway = unit(mix(market.key, hoursOn(markets, hour)));
  return String(Math.round(coins * (0.9 + 0.2 * sway)));
}

/**
 * Forty days of volume at the opening price: 1,000,000 a day at 10 makes 4,000,000 coins. No tick
 * goes into it, so it does not move with the price.
 */
const circulatingSupply = (market: Market): string =>
  String(Math.round((market.dailyVolume * 40) / market.openingPrice));
