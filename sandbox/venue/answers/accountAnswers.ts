/*
 * Answers questions about the money of an account: the margin figures of one dex, the spot
 * balances, and the curves of value and profit. The figures are worked out when asked, from the
 * account and the current marks, in fixed-point numbers that become text at the end. For a unified
 * account the positions are folded into the USDC row of the spot balances. The curves come from
 * stored worth samples, with one taken at this moment added as the last.
 */
import type {
  Clearinghouse,
  PortfolioAnswer,
  PortfolioWindow,
  SpotBalance,
  VenuePosition,
} from '@contract/venue';
import { visibleSpot } from '../accounts/heldBack';
import {
  crossStanding,
  initialMargin,
  isIsolated,
  leverageOf,
  liquidationPx,
  markOf,
  positionValue,
  spotHold,
  unrealizedPnl,
  withdrawable,
} from '../accounts/margin';
import { isUnified } from '../accounts/money';
import { worthNow } from '../accounts/worth';
import { abs, fmtFixed, least, most, ONE, ratio, times, type Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import type { Account, Position, WorthSample } from '../world/records';
import { marketOf, type World } from '../world/world';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** One dex of an account. */
export function clearinghouse(world: World, account: Account, dex: string): Clearinghouse {
  const positions = [...account.positions.values()].filter(
    ({ coin }) => marketOf(world, coin).dex === dex,
  );
  const cross = crossStanding(world, account, dex);
  let isolated = 0n;
  // Ends as the account value less the signed value of the positions. With a cross equity of 1,000
  // and an isolated long worth 500 whose equity is 100, it is 1,000 - 500 + 100 = 600, which is
  // 1,100 - 500. A short has a negative size, so its value raises the figure.
  let rawUsd = cross.equity;
  for (const position of positions) {
    const equity = position.margin + unrealizedPnl(world, position);
    const value = times(position.size, markOf(world, position.coin));
    rawUsd -= value;
    // `cross.equity` leaves isolated positions out, so their equity is added here, both to the
    // account value and to the raw figure.
    if (isIsolated(account, marketOf(world, position.coin))) {
      isolated += equity;
      rawUsd += equity;
    }
  }
  return {
    marginSummary: {
      accountValue: fmtFixed(cross.equity + isolated),
      totalRawUsd: fmtFixed(rawUsd),
    },
    crossMarginSummary: {
      accountValue: fmtFixed(cross.equity),
      totalMarginUsed: fmtFixed(cross.marginUsed),
      totalNtlPos: fmtFixed(cross.value),
    },
    crossMaintenanceMarginUsed: fmtFixed(cross.maintenance),
    withdrawable: fmtFixed(withdrawable(world, account, dex)),
    assetPositions: positions.map((position) => ({
      position: positionRow(world, account, position),
    })),
  };
}

function positionRow(world: World, account: Account, position: Position): VenuePosition {
  const { coin, size, cost, margin, fundingPaid } = position;
  const market = marketOf(world, coin);
  const { value, isolated } = leverageOf(account, market);
  const worth = positionValue(world, position);
  const unrealized = unrealizedPnl(world, position);
  // An isolated position ties up all of its own equity, so the figure moves with profit and loss;
  // a cross position ties up the initial margin for its present worth.
  const used = isolated ? margin + unrealized : initialMargin(account, market, worth);
  const liquidation = liquidationPx(world, account, position);
  // The entry price ignores signs, so a cost of 300 and a size of -2 give 150; only `szi` tells
  // long from short.
  return {
    coin,
    szi: fmtFixed(size),
    entryPx: fmtFixed(ratio(abs(cost), ONE, abs(size))),
    positionValue: fmtFixed(worth),
    unrealizedPnl: fmtFixed(unrealized),
    marginUsed: fmtFixed(used),
    liquidationPx: liquidation === null ? null : fmtFixed(liquidation),
    leverage: { type: isolated ? 'isolated' : 'cross', value },
    cumFunding: { sinceOpen: fmtFixed(fundingPaid) },
  };
}

/** USDC always has a row, or nobody could tell an empty wallet from a missing one. */
export function spotBalances(world: World, account: Account): SpotBalance[] {
  const shown = visibleSpot(world, account);
  return world.markets.tokens.flatMap(({ name, index }) => {
    // A token that the account does not hold counts as zero and is dropped on the next line,
    // unless it is USDC.
    const { total, cost } = shown.get(index) ?? { total: 0n, cost: 0n };
    if (total === 0n && index !== USDC) return [];
    const behind = index === USDC && isUnified(account) ? behindPositions(world, account) : NOTHING;
    const whole = total + behind.total;
    const hold = spotHold(account, index) + behind.hold;
    // The hold is capped at the total, and at 0 when the total is negative: a total of 50 with 80
    // held shows 50. Nobody is told that more is held than is there.
    return [
      {
        coin: name,
        token: index,
        total: fmtFixed(whole),
        hold: fmtFixed(least(most(0n, whole), hold)),
        entryNtl: fmtFixed(index === USDC ? 0n : cost),
      },
    ];
  });
}

/**
 * Each row has the name for the whole account, the name for perps alone, and the span in ms.
 * `Infinity` puts the start before any sample, so nothing is left out.
 */
const WINDOWS: [PortfolioWindow, PortfolioWindow, number][] = [
  ['day', 'perpDay', DAY_MS],
  ['week', 'perpWeek', 7 * DAY_MS],
  ['month', 'perpMonth', 30 * DAY_MS],
  ['allTime', 'perpAllTime', Infinity],
];

/** Every window ends with this moment; profit is counted from its first sample. */
export function portfolio(world: World, account: Account): PortfolioAnswer {
  // A new array, so the stored samples do not grow by being asked for. They have to be in order of
  // time, with this moment last, for `thinned` to work.
  const samples = [...account.worth, worthNow(world, account)];
  const curves = (
    within: WorthSample[],
    value: (sample: WorthSample) => Fixed,
    pnl: (sample: WorthSample) => Fixed,
  ) => {
    // Subtracting the first profit makes each curve begin at 0: profits of 40 and 55 are shown as
    // 0 and 15.
    const start = within[0] ? pnl(within[0]) : 0n;
    return {
      accountValueHistory: within.map((each): [number, string] => [
        each.time,
        fmtFixed(value(each)),
      ]),
      pnlHistory: within.map((each): [number, string] => [each.time, fmtFixed(pnl(each) - start)]),
    };
  };
  const whole: PortfolioAnswer = [];
  const perps: PortfolioAnswer = [];
  for (const [name, perpName, span] of WINDOWS) {
    // Spacing is a hundredth of the span, 14.4 minutes for a day. The cap of 90 days gives
    // `allTime` 21.6 hours; an infinite spacing would keep only the first and last sample.
    const within = thinned(
      samples.filter(({ time }) => time >= world.now - span),
      Math.min(span, 90 * DAY_MS) / 100,
    );
    whole.push([
      name,
      curves(
        within,
        ({ value }) => value,
        ({ pnl }) => pnl,
      ),
    ]);
    perps.push([
      perpName,
      curves(
        within,
        ({ perpValue }) => perpValue,
        ({ perpPnl }) => perpPnl,
      ),
    ]);
  }
  return [...whole, ...perps];
}

/** The first, the last, and between them no two closer than this. */
function thinned(samples: WorthSample[], spacing: number): WorthSample[] {
  let last = -Infinity;
  return samples.filter(({ time }, index) => {
    // The last sample is exempt from the spacing so that a curve reaches the present. With a
    // spacing of 10, the times 0, 4, 11 and 13 become 0, 11 and 13.
    if (index < samples.length - 1 && time - last < spacing) return false;
    last = time;
    return true;
  });
}

/**
 * Shared by all rows without positions behind them, so it must not be changed.
 */
const NOTHING = { total: 0n, hold: 0n };

/**
 * What the positions of a unified account add to its one balance, and what of it cannot be spent:
 * the margin in use, and a profit that has not been made yet.
 */
function behindPositions(world: World, account: Account): { total: Fixed; hold: Fixed } {
  const { marginUsed, unrealized } = crossStanding(world, account, '');
  let isolated = 0n;
  for (const position of account.positions.values()) {
    if (!isIsolated(account, marketOf(world, position.coin))) continue;
    isolated += position.margin + unrealizedPnl(world, position);
  }
  // Isolated equity stands in both figures and so adds nothing to spend. Take a balance of 200,
  // isolated equity of 100 and 30 of margin in use: a cross profit of 20 gives 320 with 150 held,
  // leaving 170, while a loss of 20 gives 280 with 130 held, leaving 150. Losses count at once,
  // profits do not.
  return { total: isolated + unrealized, hold: isolated + marginUsed + most(0n, unrealized) };
}
