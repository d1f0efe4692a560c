/*
 * Turns one trade on a market into changes of the account's money, holdings and positions, and
 * into a stored fill. Control enters at `execute`, which hands the trade to the spot or the perp
 * branch and builds the fill from the outcome that branch returns. The fill then goes into the
 * account's history and its news. Amounts are fixed-point bigints throughout and become strings in
 * the fill. The branches change the account in place, so the starting size has to be read before
 * the trade is booked.
 */
import type { Fill } from '@contract/venue';
import { initialMargin, isIsolated, leverageOf } from '../accounts/margin';
import {
  changeSpot,
  coverIsolatedLoss,
  marginPocket,
  setAside,
  settle,
  settleIsolated,
  SPOT,
} from '../accounts/money';
import {
  abs,
  fmtFixed,
  least,
  most,
  ratio,
  times,
  toMillionths,
  type Fixed,
} from '../world/decimal';
import { isSpot, type Market } from '../world/markets';
import type { Account, Position } from '../world/records';
import { newsOf, remember, type World } from '../world/world';

/**
 * Bounds both the stored fills and the opening leverages kept beside them.
 */
const FILLS_KEPT = 4_000;

/** In millionths. */
const FEES = {
  perp: { taker: 450n, maker: 150n },
  spot: { taker: 700n, maker: 400n },
};
/** A tenth of a basis point is ten millionths. */
const TENTH_BPS = 10n;

export interface Execution {
  oid: number;
  isBuy: boolean;
  px: Fixed;
  /**
   * Unsigned; `isBuy` alone gives the direction.
   */
  size: Fixed;
  isTaker: boolean;
  /** Tenths of a basis point. */
  builderFee: number;
  hash: string;
  /** None for a trade that somebody asked for. */
  reason?: 'liquidation' | 'settlement';
}

export const feeRates = {
  userCrossRate: fmtMillionths(FEES.perp.taker),
  userAddRate: fmtMillionths(FEES.perp.maker),
  userSpotCrossRate: fmtMillionths(FEES.spot.taker),
  userSpotAddRate: fmtMillionths(FEES.spot.maker),
  activeReferralDiscount: '0',
};

/** Trades with the venue, which is on the other side of everything, and writes it down. */
export function execute(world: World, account: Account, market: Market, trade: Execution): Fill {
  // The branch runs first, so by the time the fill is built the account already shows the result
  // of the trade.
  const outcome = isSpot(market)
    ? tradeSpot(world, account, market, trade)
    : tradePerp(world, account, market, trade);
  const fill: Fill = {
    coin: market.coin,
    side: trade.isBuy ? 'B' : 'A',
    px: fmtFixed(trade.px),
    sz: fmtFixed(trade.size),
    time: world.now,
    ...outcome,
    oid: trade.oid,
    tid: world.nextTid++,
    crossed: trade.isTaker,
    hash: trade.hash,
    ...(trade.reason === 'liquidation' && { liquidation: { liquidatedUser: account.address } }),
  };
  remember(account.fills, fill, FILLS_KEPT);
  if (!isSpot(market)) noteOpening(account, market, fill);
  newsOf(world, account.address).fills.push(fill);
  return fill;
}

/** What the setting is later says nothing about the trade. */
function noteOpening(account: Account, market: Market, fill: Fill): void {
  const { openingLeverage } = account;
  const isOpening = fill.startPosition === '0' || fill.dir.includes('>');
  if (!isOpening) return;
  openingLeverage.set(fill.tid, leverageOf(account, market).value);
  if (openingLeverage.size > FILLS_KEPT) {
    openingLeverage.delete(openingLeverage.keys().next().value!);
  }
}

type Outcome = Pick<
  Fill,
  'startPosition' | 'dir' | 'closedPnl' | 'fee' | 'feeToken' | 'builderFee'
>;

/**
 * Splits the trade into a part that closes what is held and a part that opens, then books profit,
 * fee and margin. `cost` carries the sign of the position: a short of 2 entered at 100 has a cost
 * of -200.
 */
function tradePerp(world: World, account: Account, market: Market, trade: Execution): Outcome {
  const before = account.positions.get(market.coin);
  const position: Position = before ?? {
    coin: market.coin,
    size: 0n,
    cost: 0n,
    margin: 0n,
    fundingPaid: 0n,
  };
  const start = position.size;
  const change = trade.isBuy ? trade.size : -trade.size;
  // Something closes only when the trade runs against the position. Holding 3 and selling 5 closes
  // 3 and opens 2, which leaves a short of 2; buying 5 instead closes nothing.
  const closes = start !== 0n && start > 0n !== change > 0n ? least(abs(start), trade.size) : 0n;
  const opens = trade.size - closes;
  const pocket = marginPocket(account, market.dex);
  const isolated = isIsolated(account, market);

  // A builder fee of 25 is 2.5 basis points, or 250 millionths: 0.25 on a value of 1,000. A taker
  // pays 0.45 on top, so `fee` comes to 0.70 with the builder's share inside it.
  const builderFee = shareOf(times(trade.size, trade.px), BigInt(trade.builderFee) * TENTH_BPS);
  const fee = shareOf(times(trade.size, trade.px), rateOf(FEES.perp, trade)) + builderFee;

  let closedPnl = 0n;
  if (closes > 0n) {
    // The closed part takes its proportional share of the cost with it, so the entry price of the
    // rest stays as it was.
    const cost = ratio(position.cost, closes, abs(start));
    // Buying back 1 of a short of 2 entered at 100, at a price of 90, gives -90 - (-100) = 10.
    closedPnl = (start > 0n ? times(closes, trade.px) : -times(closes, trade.px)) - cost;
    position.cost -= cost;
  }
  position.size += change;
  if (opens > 0n) position.cost += change > 0n ? times(opens, trade.px) : -times(opens, trade.px);

  if (isolated) {
    // The position's own money pays and earns; what the closed part had set aside goes back.
    settleIsolated(world, position, closedPnl - fee);
    if (closes > 0n && closes === abs(start)) coverIsolatedLoss(world, account, position);
    if (closes > 0n) {
      // A negative amount gives money back. The floor of zero keeps a margin that has gone below
      // zero from turning into a further charge.
      setAside(account, pocket, position, -most(0n, ratio(position.margin, closes, abs(start))));
    }
    if (opens > 0n) {
      // Only the opening part needs new margin, and after a turn it comes from a pocket that has
      // already got the old margin back.
      const needed = initialMargin(account, market, times(opens, trade.px));
      setAside(account, pocket, position, needed);
    }
  } else {
    settle(world, account, pocket, closedPnl - fee);
  }
  // Net of fees, whereas the `closedPnl` reported in the fill is before them.
  account.perpProfit += closedPnl - fee;

  if (closes > 0n && opens > 0n) position.fundingPaid = 0n; // turned round: a new position
  // A new position enters the map only here; one already held has been changed in place. Entries
  // of size zero are removed, so `startPosition` of the next trade is zero again.
  if (position.size === 0n) account.positions.delete(market.coin);
  else account.positions.set(market.coin, position);

  return {
    startPosition: fmtFixed(start),
    dir: direction(start, position.size, trade, isolated),
    closedPnl: fmtFixed(closedPnl),
    fee: fmtFixed(fee),
    ...(builderFee > 0n && { builderFee: fmtFixed(builderFee) }),
    feeToken: 'USDC',
  };
}

/**
 * Buys pay their fee in the token and sells pay it in USDC, so the two sides are booked
 * separately.
 */
function tradeSpot(world: World, account: Account, market: Market, trade: Execution): Outcome {
  const token = market.baseToken!;
  const holding = account.spot.get(token) ?? { total: 0n, cost: 0n };
  const value = times(trade.size, trade.px);
  const rate = rateOf(FEES.spot, trade);
  const startPosition = fmtFixed(holding.total);

  if (trade.isBuy) {
    // Paid in the coin bought, of which a builder takes nothing.
    const fee = ratio(trade.size, rate, 1_000_000n);
    settle(world, account, SPOT, -value);
    // The full value becomes the cost of a slightly smaller amount. Buying 10 as a taker costs 10
    // × 700 / 1,000,000 = 0.007 of the token, so 9.993 arrive.
    changeSpot(account, token, trade.size - fee, value);
    const feeToken = world.markets.tokens.find(({ index }) => index === token)!.name;
    return { startPosition, dir: 'Buy', closedPnl: '0', fee: fmtFixed(fee), feeToken };
  }

  const builderFee = shareOf(value, BigInt(trade.builderFee) * TENTH_BPS);
  const fee = shareOf(value, rate) + builderFee;
  // Average cost: selling 1 out of 4 that cost 100 takes 25 off the cost, and a price of 30 then
  // shows a profit of 5 before fees.
  const cost = ratio(holding.cost, trade.size, holding.total);
  settle(world, account, SPOT, value - fee);
  changeSpot(account, token, -trade.size, -cost);
  return {
    startPosition,
    dir: 'Sell',
    closedPnl: fmtFixed(value - cost),
    fee: fmtFixed(fee),
    ...(builderFee > 0n && { builderFee: fmtFixed(builderFee) }),
    feeToken: 'USDC',
  };
}

/**
 * The reason goes before the sizes, so a forced trade is not called an ordinary close. A turn is
 * tested next, since it would otherwise read as a close. A partial close gets the same words as a
 * full one.
 */
function direction(
  start: Fixed,
  end: Fixed,
  { isBuy, reason }: Execution,
  isolated: boolean,
): string {
  if (reason === 'settlement') return 'Settlement';
  if (reason === 'liquidation') {
    return `Liquidated ${isolated ? 'Isolated' : 'Cross'} ${start > 0n ? 'Long' : 'Short'}`;
  }
  if (start > 0n && end < 0n) return 'Long > Short';
  if (start < 0n && end > 0n) return 'Short > Long';
  if (isBuy) return start < 0n ? 'Close Short' : 'Open Long';
  return start > 0n ? 'Close Long' : 'Open Short';
}

const rateOf = (rates: { taker: bigint; maker: bigint }, { isTaker }: Execution): bigint =>
  isTaker ? rates.taker : rates.maker;

/**
 * The amount is brought to millionths before it is either charged or reported, so both use the
 * same number.
 */
const shareOf = (value: Fixed, millionths: bigint): Fixed =>
  toMillionths(ratio(value, millionths, 1_000_000n));

/**
 * Fixed-point numbers have eight decimals, hence the factor of 100: 450 millionths become 45,000
 * units, which is 0.00045.
 */
function fmtMillionths(millionths: bigint): string {
  return fmtFixed(millionths * 100n);
}
