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
import { TOKENS, USDC } from '../world/listings';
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
  let rawUsd = cross.equity;
  for (const position of positions) {
    const equity = position.margin + unrealizedPnl(world, position);
    const value = times(position.size, markOf(world, position.coin));
    rawUsd -= value;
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
  const used = isolated ? margin + unrealized : initialMargin(account, market, worth);
  const liquidation = liquidationPx(world, account, position);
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
  return TOKENS.flatMap(({ name, index }) => {
    const { total, cost } = shown.get(index) ?? { total: 0n, cost: 0n };
    if (total === 0n && index !== USDC) return [];
    // What isolated positions of a unified account set aside is still its USDC.
    const setAside = index === USDC && isUnified(account) ? isolatedMargin(account) : 0n;
    const hold = setAside + spotHold(account, index) + marginOnHold(world, account, index);
    return [
      {
        coin: name,
        token: index,
        total: fmtFixed(total + setAside),
        hold: fmtFixed(least(most(0n, total + setAside), hold)),
        entryNtl: fmtFixed(index === USDC ? 0n : cost),
      },
    ];
  });
}

const WINDOWS: [PortfolioWindow, PortfolioWindow, number][] = [
  ['day', 'perpDay', DAY_MS],
  ['week', 'perpWeek', 7 * DAY_MS],
  ['month', 'perpMonth', 30 * DAY_MS],
  ['allTime', 'perpAllTime', Infinity],
];

/** Every window ends with this moment; profit is counted from its first sample. */
export function portfolio(world: World, account: Account): PortfolioAnswer {
  const samples = [...account.worth, worthNow(world, account)];
  const curves = (
    within: WorthSample[],
    value: (sample: WorthSample) => Fixed,
    pnl: (sample: WorthSample) => Fixed,
  ) => {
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
    if (index < samples.length - 1 && time - last < spacing) return false;
    last = time;
    return true;
  });
}

/** In a unified account the margin of all positions stands on hold, with what they have lost. */
function marginOnHold(world: World, account: Account, token: number): Fixed {
  if (token !== USDC || !isUnified(account)) return 0n;
  const { marginUsed, unrealized } = crossStanding(world, account, '');
  return marginUsed + (unrealized < 0n ? -unrealized : 0n);
}

const isolatedMargin = (account: Account): Fixed =>
  [...account.positions.values()].reduce((sum, { margin }) => sum + margin, 0n);
