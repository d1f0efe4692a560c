import { fmtFixed, times, toMillionths, type Fixed } from '../world/decimal';
import { isSpot, oraclePx, tickFrom, type Market, type Markets } from '../world/markets';
import { mix, unit } from '../world/random';
import type { Account } from '../world/records';
import { marketOf, newHash, remember, type World } from '../world/world';
import { isIsolated } from './margin';
import { marginPocket, settle, settleIsolated } from './money';

export const HOUR_MS = 3_600_000;
const ROWS_KEPT = 8_000;

/** Paid at the full hour by longs to shorts, as a fraction of the position's value. */
export function fundingRate(markets: Markets, market: Market, hour: number): Fixed {
  return BigInt(Math.round(1_250 + 4_000 * (unit(mix(market.key, hoursOn(markets, hour))) - 0.4)));
}

/** Hours are counted from the start, so that two runs go alike whatever the time of day. */
export const hoursOn = (markets: Markets, hour: number): number =>
  Math.ceil((hour - markets.startedAt) / HOUR_MS);

/** How far the mark stood above the oracle. */
export const premium = (markets: Markets, market: Market, hour: number): Fixed =>
  8n * (fundingRate(markets, market, hour) - 1_250n);

export const nextFundingHour = (now: number): number => (Math.floor(now / HOUR_MS) + 1) * HOUR_MS;

/** By the oracle price of that hour, unless the past of an account is told by its own ticks. */
export function payFunding(
  world: World,
  account: Account,
  hour: number,
  tick = tickFrom(world.markets, hour),
): void {
  if (account.positions.size === 0) return;
  const hash = newHash(world);
  for (const position of account.positions.values()) {
    const market = marketOf(world, position.coin);
    if (isSpot(market)) continue;
    const rate = fundingRate(world.markets, market, hour);
    const px = oraclePx(market, tick);
    const received = -toMillionths(times(times(position.size, px), rate));
    if (isIsolated(account, market)) settleIsolated(world, position, received);
    else settle(world, account, marginPocket(account, market.dex), received);
    position.fundingPaid -= received;
    account.perpProfit += received;
    const delta = {
      type: 'funding' as const,
      coin: position.coin,
      usdc: fmtFixed(received),
      szi: fmtFixed(position.size),
      fundingRate: fmtFixed(rate),
    };
    remember(account.funding, { time: hour, hash, delta }, ROWS_KEPT);
  }
}
