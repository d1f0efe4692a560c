/*
 * Runs orders that are spread over time in equal steps, from acceptance through their slices to a
 * final status. `startTwap` checks and stores one, `runTwaps` trades whatever slices are due, and
 * `stopTwap` removes it and notes why. Slices go to the book through `tradeNow` and count what
 * came back as executed. The size of a slice is the total due by then less what was executed, so a
 * shortfall moves on to the next one.
 */
import type { TwapHistory, TwapOrderAction, TwapState } from '@contract/venue';
import { isCovered, shrinks } from '../accounts/coverage';
import { markOf } from '../accounts/margin';
import { abs, fixed, fmtFixed, isExact, least, ONE, times, type Fixed } from '../world/decimal';
import { isSpot, lotSize, tickSize, type Market } from '../world/markets';
import { mix, unit } from '../world/random';
import type { Account, Twap } from '../world/records';
import { marketOf, newHash, newsOf, remember, type World } from '../world/world';
import { tradeNow } from './matching';

const MINUTES = { least: 5, most: 10_080 };
const MINIMUM_VALUE = 100n * ONE;
/**
 * The shortest run of 5 minutes has 10 slices, the longest of 10,080, a week, has 20,160.
 */
const SLICES_PER_MINUTE = 2;
const HISTORY_KEPT = 1_000;
const SLICES_KEPT = 2_000;

type TwapStatus = TwapHistory['status'];

export function startTwap(
  world: World,
  account: Account,
  { twap: terms }: TwapOrderAction,
): { running: { twapId: number } } | { error: string } {
  const market = world.markets.byAsset.get(terms.a);
  if (!market || isSpot(market) || market.delisted) return { error: 'Asset not found.' };
  // Built before the checks, which read it. It is due at once, so the first slice does not wait
  // for an interval. The id counter moves on only after acceptance, so a refusal uses up no id.
  const twap: Twap = {
    id: world.nextTwapId,
    coin: market.coin,
    isBuy: terms.b,
    size: fixed(terms.s),
    executed: 0n,
    executedValue: 0n,
    minutes: terms.m,
    reduceOnly: terms.r,
    randomize: terms.t,
    startedAt: world.now,
    slicesDone: 0,
    nextSliceAt: world.now,
  };
  const error = isExact(terms.s)
    ? refusedTwap(world, account, market, twap)
    : 'Order has invalid size.';
  if (error) return { error };
  world.nextTwapId++;
  account.twaps.set(twap.id, twap);
  noteTwap(world, account, twap, { status: 'activated' });
  return { running: { twapId: twap.id } };
}

export function stopTwap(world: World, account: Account, twap: Twap, status: TwapStatus): void {
  // Leaving the map is also what ends the loop in `runTwaps`.
  account.twaps.delete(twap.id);
  noteTwap(world, account, twap, status);
}

/** Trades the slices that are due. */
export function runTwaps(world: World, account: Account): void {
  for (const twap of [...account.twaps.values()]) {
    // If time has jumped past several slices, they are traded one after another. Each pass moves
    // `nextSliceAt` on, and a slice that stops the order ends the loop.
    while (account.twaps.has(twap.id) && world.now >= twap.nextSliceAt) {
      tradeSlice(world, account, twap);
    }
  }
}

export function twapState(twap: Twap): TwapState {
  return {
    coin: twap.coin,
    side: twap.isBuy ? 'B' : 'A',
    sz: fmtFixed(twap.size),
    executedSz: fmtFixed(twap.executed),
    executedNtl: fmtFixed(twap.executedValue),
    minutes: twap.minutes,
    reduceOnly: twap.reduceOnly,
    randomize: twap.randomize,
    timestamp: twap.startedAt,
  };
}

function refusedTwap(world: World, account: Account, market: Market, twap: Twap): string | null {
  const { size, isBuy, minutes } = twap;
  if (minutes < MINUTES.least || minutes > MINUTES.most) {
    return `TWAP must run ${MINUTES.least} to ${MINUTES.most} minutes.`;
  }
  if (size <= 0n) return 'Order has zero size.';
  if (size % lotSize(market) !== 0n) return 'Order has invalid size.';
  // The minimum is for the whole order at the current mark, not for a slice.
  if (times(size, markOf(world, market.coin)) < MINIMUM_VALUE) {
    return 'TWAP order must have minimum value of $100.';
  }
  if (twap.reduceOnly && !shrinks(account, market.coin, isBuy)) {
    return 'Reduce only order would increase position.';
  }
  return null;
}

function tradeSlice(world: World, account: Account, twap: Twap): void {
  const market = marketOf(world, twap.coin);
  const slices = twap.minutes * SLICES_PER_MINUTE;
  // Counted and scheduled before anything can go wrong, so a slice that trades nothing is still
  // used up. The next time builds on the planned one, not on the current time, so delays do not
  // add up.
  twap.slicesDone++;
  twap.nextSliceAt += world.twapMinuteMs / SLICES_PER_MINUTE;
  const isLast = twap.slicesDone >= slices;

  let size = sizeDue(market, twap, slices) - twap.executed;
  if (twap.reduceOnly) {
    // The position may have been closed or turned since the last slice. This check also guarantees
    // that there is a position to read below.
    if (!shrinks(account, twap.coin, twap.isBuy)) {
      const description = 'Reduce only order would increase position.';
      return stopTwap(world, account, twap, { status: 'error', description });
    }
    size = least(size, abs(account.positions.get(twap.coin)!.size));
  }
  const trade = {
    oid: world.nextOid++,
    coin: twap.coin,
    isBuy: twap.isBuy,
    px: boundPx(world, market, twap.isBuy),
    builderFee: 0,
  };
  // Nothing is due when the step is smaller than a lot; the slice then passes without a trade.
  if (size > 0n) {
    // Reduce-only slices need no cover check, since their size is already limited to the position.
    if (
      !twap.reduceOnly &&
      !isCovered(world, account, market, { ...trade, left: size, tookFrom: null })
    ) {
      const description = 'Insufficient margin to place order.';
      return stopTwap(world, account, twap, { status: 'error', description });
    }
    for (const fill of tradeNow(world, account, trade, size, newHash(world))) {
      // Only real fills count. If the book gave less than asked, the next slice asks for the
      // difference too.
      twap.executed += fixed(fill.sz);
      twap.executedValue += times(fixed(fill.sz), fixed(fill.px));
      // The venue sends these without a transaction of their own.
      const slice = { twapId: twap.id, fill: { ...fill, hash: 0 as const } };
      remember(account.sliceFills, slice, SLICES_KEPT);
      newsOf(world, account.address).slices.push(slice);
    }
  }
  // Ends as finished even if part of the size was not traded, because no slice is left to make up
  // for it.
  if (isLast) stopTwap(world, account, twap, { status: 'finished' });
}

/** How much should have been traded after this slice; what an earlier one missed is made up for. */
function sizeDue(market: Market, twap: Twap, slices: number): Fixed {
  // The last slice aims at the exact size, so nothing is lost to rounding or to the random shift.
  if (twap.slicesDone >= slices) return twap.size;
  // Shifts the target by up to a fifth of a slice either way. With size 100 and 10 slices, the
  // third aims at 30, or between 28 and 32 when randomized. The shift is worked out from the id
  // and the slice number, so it needs no storage.
  const stray = twap.randomize ? 0.4 * (unit(mix(twap.id, twap.slicesDone)) - 0.5) : 0;
  const share = BigInt(Math.round(((twap.slicesDone + stray) / slices) * 1e8));
  const lot = lotSize(market);
  // Whole division drops the part below a lot: 10.7 lots become 10.
  return (times(twap.size, share) / lot) * lot;
}

/** A slice pays at most three per cent more than the mark. */
function boundPx(world: World, market: Market, isBuy: boolean): Fixed {
  const px = (markOf(world, market.coin) * (isBuy ? 103n : 97n)) / 100n;
  // Rounds down to the tick on both sides. A buy therefore stays within its three per cent, while
  // the bound of a sale may end slightly below 97 per cent of the mark.
  return px - (px % BigInt(tickSize(market, Number(px))));
}

function noteTwap(world: World, account: Account, twap: Twap, status: TwapStatus): void {
  // The state is written out as it stands now, so later slices do not change rows already kept.
  // The time is in whole seconds, unlike `startedAt`.
  const row: TwapHistory = {
    time: Math.floor(world.now / 1_000),
    twapId: twap.id,
    state: twapState(twap),
    status,
  };
  remember(account.twapHistory, row, HISTORY_KEPT);
  newsOf(world, account.address).twaps.push(row);
}
