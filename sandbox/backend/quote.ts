/*
 * Prices a market order from the venue's present figures and stores nothing. Collateral times
 * leverage gives the wanted notional, the size is cut down to the market's lot, and the fees
 * follow from the notional that remains.
 */
import type { QuoteRequest, ServerQuote } from '@contract/backend';
import { notFound } from '../server/reply';
import { fixed, fmtFixed, ONE, ratio, times, type Fixed } from '../venue/world/decimal';
import type { World } from '../world';

const TAKER_RATE = fixed('0.00045');

/** What an order at market would cost now. */
export function quoteOf(world: World, request: QuoteRequest): ServerQuote {
  const market = world.venue.markets().find(({ coin }) => coin === request.symbol);
  const figures = world.venue.figures(request.symbol, world.now());
  if (!market || !figures || market.dex === 'spot') throw notFound('This market');
  const price = fixed(figures.midPx);
  const leverage = fixed(request.leverage);
  const lot = 10n ** BigInt(8 - market.szDecimals);
  // Bigint division cuts to whole lots: 100 at leverage 5 and price 90000 is 0.00555555, with 5
  // size decimals 0.00555, a notional of 499.5. A small sum can end at 0, which is left to the
  // caller.
  const size = (ratio(times(fixed(request.collateral), leverage), ONE, price) / lot) * lot;
  const notional = times(size, price);
  const { feeTenthsBps } = world.options.builder;
  return {
    entryPrice: figures.midPx,
    size: fmtFixed(size),
    notional: fmtFixed(notional),
    venueFee: fmtFixed(times(notional, TAKER_RATE)),
    liquidationPrice: fmtFixed(
      liquidationPx(price, leverage, market.maxLeverage, request.side === 'long'),
    ),
    vorloFee: { netVorloFee: fmtFixed(ratio(notional, BigInt(feeTenthsBps), 100_000n)) },
    warnings: [],
  };
}

/** Where what was put in is eaten up down to half the margin of the highest leverage. */
function liquidationPx(price: Fixed, leverage: Fixed, maxLeverage: number, isLong: boolean): Fixed {
  const sign = isLong ? -1n : 1n;
  const margin = ratio(ONE, ONE, leverage);
  const maintenance = ONE / BigInt(2 * maxLeverage);
  // A long from 90000 at leverage 10, where the highest is 50, gives 90000 * 0.9 / 0.99, about
  // 81818.
  return ratio(price, ONE + sign * margin, ONE + sign * maintenance);
}
