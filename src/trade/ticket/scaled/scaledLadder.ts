import { clamp } from '@/lib/clamp';
import { mulberry32 } from '@/lib/mulberry32';
import { isWholeNumber } from '@/lib/wholeNumber';
import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';
import type { OrderSide, ScaledSpec } from '../intent';

export type ScaledDistribution = ScaledSpec['distribution'];

export const SCALED_DISTRIBUTIONS = ['flat', 'ascending', 'descending', 'random'] as const;

export const SCALED_COUNT_MIN = 2;
export const SCALED_COUNT_MAX = 50;

export const SCALED_VARIANCE_DEFAULT_PCT = 5;
export const SCALED_VARIANCE_MIN_PCT = 1;
export const SCALED_VARIANCE_MAX_PCT = 10;

/** Keeps a share that is a whole number of steps from losing one to floating point. */
const FLOAT_SLACK = 1e-9;

export interface ScaledLadderInput extends Omit<ScaledSpec, 'symbol'> {
  szDecimals: number;
}

/** One order, exactly as it is signed. */
export interface ScaledRung {
  px: string;
  sz: string;
}

export interface ScaledLadder {
  /** The lowest price first. */
  rungs: ScaledRung[];
  totalSz: string;
  /** In USDC. */
  totalNotional: number;
  avgPx: number;
}

export const scaledCountInBand = (count: number): boolean =>
  Number.isInteger(count) && count >= SCALED_COUNT_MIN && count <= SCALED_COUNT_MAX;

export function clampScaledVariance(pct: number | undefined): number {
  if (pct === undefined || !Number.isFinite(pct)) return SCALED_VARIANCE_DEFAULT_PCT;
  return clamp(Math.round(pct), SCALED_VARIANCE_MIN_PCT, SCALED_VARIANCE_MAX_PCT);
}

/**
 * The same input always gives the same texts: the ladder is built anew for the ticket, the preview
 * and the placing, and compared.
 */
export function buildScaledLadder(input: ScaledLadderInput): ScaledLadder {
  const { lower, upper, sizeCoin, count, distribution, szDecimals } = input;
  if (!scaledCountInBand(count)) {
    throw new RangeError('Scaled order count must be a whole number from 2 to 50.');
  }
  if (![lower, upper, sizeCoin].every(Number.isFinite)) {
    throw new RangeError('Scaled order range and size must be finite.');
  }
  if (!isWholeNumber(szDecimals)) {
    throw new RangeError('Market metadata is missing its size precision.');
  }

  const step = (upper - lower) / (count - 1);
  const priceAt = (index: number) => (index === count - 1 ? upper : lower + index * step);
  const totalSz = formatHlSize(sizeCoin, szDecimals);
  const scale = 10 ** szDecimals;
  const shares = shareOut(Math.round(Number(totalSz) * scale), scaledWeights(input), distribution);
  const rungs = shares.map((share, index) => ({
    px: formatHlPrice(priceAt(index), szDecimals),
    sz: formatHlSize(share / scale, szDecimals),
  }));
  const totalNotional = rungs.reduce((sum, { px, sz }) => sum + Number(px) * Number(sz), 0);
  const total = Number(totalSz);
  return { rungs, totalSz, totalNotional, avgPx: total > 0 ? totalNotional / total : 0 };
}

/** Whole size steps for each order, which add up to all of them. */
function shareOut(
  steps: number,
  weights: readonly number[],
  distribution: ScaledDistribution,
): number[] {
  const sum = weights.reduce((total, weight) => total + weight, 0);
  const shares = weights.map((weight) =>
    Math.max(0, Math.floor((weight / sum) * steps + FLOAT_SLACK)),
  );
  let spare = steps - shares.reduce((total, share) => total + share, 0);
  const places = shares.map((_, index) => index);
  // Spare steps go to where the largest orders are.
  if (distribution !== 'descending') places.reverse();
  for (const place of places) {
    if (spare > 0) {
      shares[place]! += 1;
      spare -= 1;
    } else if (spare < 0 && shares[place]! > 0) {
      shares[place]! -= 1;
      spare += 1;
    }
  }
  return shares;
}

/** The lowest price first. */
export function scaledWeights({
  distribution,
  count,
  variancePct,
  seed,
}: Pick<ScaledSpec, 'distribution' | 'count' | 'variancePct' | 'seed'>): number[] {
  const draw = mulberry32(seed);
  const variance = clampScaledVariance(variancePct) / 100;
  const weightAt = {
    flat: () => 1,
    ascending: (index: number) => 1 + index / (count - 1),
    descending: (index: number) => 2 - index / (count - 1),
    random: () => 1 + (2 * draw() - 1) * variance,
  }[distribution];
  return Array.from({ length: count }, (_, index) => weightAt(index));
}

/** The order nearest to the market first. */
export const scaledPlacementOrder = ({ rungs }: ScaledLadder, side: OrderSide): ScaledRung[] =>
  side === 'long' ? rungs.toReversed() : [...rungs];

export const sameScaledLadder = (one: ScaledLadder, other: ScaledLadder): boolean =>
  one.rungs.length === other.rungs.length &&
  one.rungs.every(({ px, sz }, index) => {
    const rung = other.rungs[index]!;
    return px === rung.px && sz === rung.sz;
  });
