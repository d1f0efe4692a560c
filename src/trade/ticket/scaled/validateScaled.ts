import { UserError } from '@/i18n/userError';
import { isWholeNumber } from '@/lib/wholeNumber';
import { formatHlSize } from '@/signing/actions/venueNumber';
import { priceOnTick } from '../boxReadings';
import type { OrderSide, ReduciblePosition } from '../intent';
import {
  buildScaledLadder,
  scaledCountInBand,
  type ScaledLadder,
  type ScaledLadderInput,
} from './scaledLadder';

/** Of every single order, in USDC. */
export const SCALED_MIN_NOTIONAL_USDC = 10;
const COST_SLACK_USDC = 1e-6;

export interface ScaledCheckInput extends ScaledLadderInput {
  leverage: number;
  /** In USDC; null while it is not known. */
  avbl: number | null;
  /** What closes it needs no margin. */
  position?: ReduciblePosition | null;
  /** With its best prices, 0 for an empty side, a ladder that would trade at once is refused. */
  market?: { side: OrderSide; bid: number; ask: number };
}

const ISSUE_KEY = {
  lowerUpper: 'scaledSheet.issueLowerUpper',
  lowerTick: 'scaledSheet.issueLowerTick',
  upperTick: 'scaledSheet.issueUpperTick',
  size: 'scaledSheet.issueSize',
  count: 'scaledSheet.issueCount',
  rangeTooNarrow: 'scaledSheet.issueRangeTooNarrow',
  rungMin: 'scaledSheet.issueRungMin',
  crossesBuy: 'scaledSheet.issueCrossesBuy',
  crossesSell: 'scaledSheet.issueCrossesSell',
  cost: 'scaledSheet.issueCost',
} as const;

export type ScaledIssue = keyof typeof ISSUE_KEY;

export type ScaledCheck =
  | { issue: ScaledIssue }
  /** `cost`: the margin that the ladder needs, in USDC. */
  | { issue: null; ladder: ScaledLadder; cost: number };

/** What the user reads of it. */
export const scaledProblem = (issue: ScaledIssue): UserError =>
  new UserError(ISSUE_KEY[issue], `scaled order: ${issue}`);

/** Answers the first thing that is wrong, or the ladder. */
export function validateScaled(input: ScaledCheckInput): ScaledCheck {
  const issue = entryIssue(input);
  if (issue) return { issue };

  const ladder = buildScaledLadder(input);
  const prices = ladder.rungs.map(({ px }) => Number(px));
  if (prices.some((price, index) => index > 0 && price <= prices[index - 1]!)) {
    return { issue: 'rangeTooNarrow' };
  }
  if (ladder.rungs.some(({ px, sz }) => Number(px) * Number(sz) < SCALED_MIN_NOTIONAL_USDC)) {
    return { issue: 'rungMin' };
  }
  const crossing = crossingIssue(prices, input.market);
  if (crossing) return { issue: crossing };

  const { leverage, avbl } = input;
  const cost = ladder.totalNotional / (leverage >= 1 ? leverage : 1);
  const needed = cost * openingShare(Number(ladder.totalSz), input);
  if (avbl !== null && needed > avbl + COST_SLACK_USDC) return { issue: 'cost' };
  return { issue: null, ladder, cost };
}

/** Before the tap nobody knows on which side it will be: it may be the one that closes. */
function openingShare(size: number, { position, market }: ScaledCheckInput): number {
  if (!position || market?.side === position.side) return 1;
  return Math.max(0, 1 - position.size / size);
}

function entryIssue(input: ScaledCheckInput): ScaledIssue | null {
  const { lower, upper, sizeCoin, count, szDecimals } = input;
  if (!isWholeNumber(szDecimals)) return 'size';
  if (!(lower > 0 && Number.isFinite(upper) && lower < upper)) return 'lowerUpper';
  if (!priceOnTick(lower, szDecimals)) return 'lowerTick';
  if (!priceOnTick(upper, szDecimals)) return 'upperTick';
  if (!(Number(formatHlSize(sizeCoin, szDecimals)) > 0)) return 'size';
  return scaledCountInBand(count) ? null : 'count';
}

/** An unknown price refuses nothing. */
function crossingIssue(
  prices: readonly number[],
  market: ScaledCheckInput['market'],
): ScaledIssue | null {
  if (!market) return null;
  const { side, bid, ask } = market;
  if (side === 'long') return ask > 0 && prices.at(-1)! >= ask ? 'crossesBuy' : null;
  return bid > 0 && prices[0]! <= bid ? 'crossesSell' : null;
}
