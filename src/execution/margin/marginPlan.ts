import type { DexAccount } from '@/venue/account/clearinghouse';
import type { LanePosition } from '@/venue/account/positions';
import type { TwapState } from '@/venue/history/twap';
import { getActiveMarginDex } from './activeMarginDex';

/*
 * How much margin has to move, and from where. A standard account keeps a balance for each dex, a
 * lane; "" is the main one. Amounts are counted in whole cents: the backend prepares no others.
 */

/** What a need is raised by: prices move between the plan and the order. */
export const DEX_MARGIN_BUFFER_PCT = 0.02;
export const DEX_MARGIN_BUFFER_USDC = 0.5;
export const MIN_MARGIN_MOVE_USDC = 1;
/** Of the position's value: what its margin may grow by until the new leverage holds. */
export const LEVERAGE_DRIFT_BUFFER_PCT = 0.005;

/** One transfer between the main lane and that of a builder dex. */
export interface MarginMove {
  /** Never the main one. */
  dex: string;
  /** In USDC, with 2 decimals. */
  amount: string;
  direction: 'to_dex' | 'from_dex';
}

/** What opening orders have brought from one lane to another, and may not have taken. */
export interface BroughtMargin extends Pick<MarginMove, 'dex' | 'direction'> {
  usdc: number;
  /** Of the lane to which it came, before that: what it was worth, and how much of this was in use. */
  worth: number;
  inUse: number;
}

/** What a lane lacks. Both in USDC, with 2 decimals. */
export interface LaneMove {
  /** The least that has to arrive. */
  min: string;
  /** What to move when the main lane allows it. */
  target: string;
}

export interface SweepInput {
  dex: string;
  withdrawable: number;
  /** How many are open; absent when not known. */
  positions?: number;
  openOrders?: number;
}

/** One order, or all those of a ladder together. */
export interface OpeningTerms {
  /** "long" buys. */
  side: 'long' | 'short';
  /** In coins. */
  size: string;
  /** In USDC. */
  collateral: string;
}

/**
 * The free margin that has to be there for an order, in USDC. What closes a position needs none, and
 * sets that of the position free; whoever only gets out can do so after any loss.
 */
export function marginNeed(
  { side, size, collateral }: OpeningTerms,
  position: Pick<LanePosition, 'szi' | 'marginUsed'> | null,
): number {
  const closing = { long: -1, short: 1 }[side];
  if (!position || Math.sign(position.szi) !== closing) return Number(collateral);
  const opens = 1 - Math.abs(position.szi) / Number(size);
  return opens > 0 ? Number(collateral) * opens - position.marginUsed : Number.NEGATIVE_INFINITY;
}

/** In USDC, with 2 decimals; null when the lane has enough. */
export function dexMarginShortfall(need: number, withdrawable: number): string | null {
  if (!(need > 0) || !Number.isFinite(need)) return null;
  const short = ceilCents(withBuffer(need) - atLeast0(withdrawable));
  return short > 0 ? usdcText(short) : null;
}

/**
 * A builder dex is filled from the main lane, the main lane from the richest builder dexes. The
 * plan may cover less than what is missing: the venue then judges the order.
 * @param dex the lane of the order
 */
export function planMarginMoves(
  dex: string,
  need: number,
  lanes: readonly Pick<DexAccount, 'dex' | 'withdrawable'>[],
): MarginMove[] {
  const own = lanes.find((lane) => lane.dex === dex);
  const shortfall = dexMarginShortfall(need, own?.withdrawable ?? 0);
  if (!shortfall) return [];
  const sources = lanes
    .filter((lane) => (dex ? lane.dex === '' : lane.dex !== ''))
    .sort((a, b) => atLeast0(b.withdrawable) - atLeast0(a.withdrawable));
  const moves: MarginMove[] = [];
  let missing = centsOf(shortfall);
  for (const source of sources) {
    const cents = Math.min(missing, floorCents(source.withdrawable));
    if (cents < SMALLEST_MOVE) continue;
    const amount = usdcText(cents);
    moves.push(
      dex
        ? { dex, amount, direction: 'to_dex' }
        : { dex: source.dex, amount, direction: 'from_dex' },
    );
    missing -= cents;
  }
  return moves;
}

/**
 * Takes home what lies idle on builder dexes. A lane of which anything is unknown stays as it is.
 * @param keepDex stays too; the market that the user looks at
 */
export const planSweep = (
  lanes: readonly SweepInput[],
  { keepDex = getActiveMarginDex() }: { keepDex?: string | null } = {},
): MarginMove[] =>
  lanes
    .filter(
      ({ dex, withdrawable, positions, openOrders }) =>
        dex !== '' &&
        dex !== keepDex &&
        positions === 0 &&
        openOrders === 0 &&
        floorCents(withdrawable) >= SMALLEST_MOVE,
    )
    .map(({ dex, withdrawable }) => ({
      dex,
      amount: usdcText(floorCents(withdrawable)),
      direction: 'from_dex',
    }));

/** What a lane has once the moves onto it have come. Both in USDC. */
export const marginAfter = (withdrawable: number, moves: readonly MarginMove[]): number =>
  moves.reduce((sum, { amount }) => sum + Number(amount), withdrawable);

/** What of the worth of a lane cannot leave it, in USDC. */
export const marginInUse = ({
  accountValue,
  withdrawable,
}: Pick<DexAccount, 'accountValue' | 'withdrawable'>): number => accountValue - withdrawable;

/**
 * Sends back what orders have brought to a lane and not taken; null when there is nothing to send. What
 * the lane has lost since then stays lost to it: it keeps what it had before, and no more.
 * @param awaited what open orders may still take, in USDC
 */
export function planReturn(
  { dex, direction, usdc, worth, inUse }: BroughtMargin,
  lane: DexAccount,
  awaited = 0,
): MarginMove | null {
  const came = Math.min(usdc, lane.accountValue - worth);
  const taken = (1 + DEX_MARGIN_BUFFER_PCT) * (atLeast0(marginInUse(lane) - inUse) + awaited);
  const cents = floorCents(Math.min(came - taken, lane.withdrawable));
  if (cents < SMALLEST_MOVE) return null;
  return {
    dex,
    amount: usdcText(cents),
    direction: direction === 'to_dex' ? 'from_dex' : 'to_dex',
  };
}

/** What a lane lacks for another leverage of a cross position; null when nothing does. */
export function leverageMarginShortfall({
  positionValue,
  marginUsed,
  newLeverage,
  crossAccountValue = NaN,
  crossMarginUsed = NaN,
}: {
  positionValue: number;
  marginUsed: number;
  newLeverage: number;
  crossAccountValue?: number;
  crossMarginUsed?: number;
}): LaneMove | null {
  const figures = [positionValue, marginUsed, newLeverage, crossAccountValue, crossMarginUsed];
  if (!figures.every(Number.isFinite)) return null;
  if (positionValue <= 0 || marginUsed < 0 || newLeverage < 1) return null;
  const extra = positionValue / newLeverage - marginUsed;
  const deficit = crossMarginUsed + extra - crossAccountValue;
  if (extra <= 0.005 || deficit <= 0) return null;
  const drift = positionValue * LEVERAGE_DRIFT_BUFFER_PCT * (1 + 1 / newLeverage);
  return laneMove(deficit, withBuffer(deficit) + drift);
}

/** What a running TWAP still takes of the free margin, in USDC. Without a price nobody can tell: all. */
export const twapMarginNeed = (
  { sz, executedSz, executedNtl }: Pick<TwapState, 'sz' | 'executedSz' | 'executedNtl'>,
  leverage: number,
): number =>
  executedSz > 0
    ? withBuffer(((sz - executedSz) * executedNtl) / executedSz / leverage)
    : Number.POSITIVE_INFINITY;

/** What may leave the free margin of a lane; negative on a lane that lacks margin already. */
export function laneTransferHeadroom({
  withdrawable,
  crossAccountValue = NaN,
  crossMarginUsed = NaN,
  crossNtlPos = NaN,
}: DexAccount): number {
  if (withdrawable > 0) return withdrawable;
  const headroom = crossAccountValue - Math.max(crossMarginUsed, 0.1 * crossNtlPos);
  return Number.isFinite(headroom) ? Math.min(0, headroom) : 0;
}

/** What a lane lacks to give this amount to an isolated position; null when nothing does. */
export function laneTransferShortfall(amount: number, lane: DexAccount): LaneMove | null {
  if (!(amount > 0) || !Number.isFinite(amount)) return null;
  const short = amount - laneTransferHeadroom(lane);
  return short > 0 ? laneMove(short, withBuffer(short)) : null;
}

/** The money of a lane without the ups and downs of its positions; null when the venue did not say. */
export const laneCashBasis = ({ totalRawUsd = NaN }: Pick<DexAccount, 'totalRawUsd'>) =>
  Number.isFinite(totalRawUsd) ? totalRawUsd : null;

/** The most that may be added to an isolated position when the main lane helps out. */
export const routedAddMax = (laneAvailable: number, mainWithdrawable: number): number =>
  floorCents(
    atLeast0(laneAvailable) +
      atLeast0((atLeast0(mainWithdrawable) - DEX_MARGIN_BUFFER_USDC) / (1 + DEX_MARGIN_BUFFER_PCT)),
  ) / 100;

const SMALLEST_MOVE = MIN_MARGIN_MOVE_USDC * 100;
/** Far below what the venue counts, and above what floats are off by: 4.35 * 100 is 434.99… */
const FLOAT_NOISE_CENTS = 1e-6;

/** Whole cents that are there for sure; 0 for what is no amount. */
export const floorCents = (usdc: number): number =>
  Math.floor(atLeast0(usdc) * 100 + FLOAT_NOISE_CENTS);

const ceilCents = (usdc: number): number => Math.ceil(usdc * 100 - FLOAT_NOISE_CENTS);

/** For amounts written by `usdcText`. */
export const centsOf = (usdc: string): number => Math.round(Number(usdc) * 100);

export const usdcText = (cents: number): string => (cents / 100).toFixed(2);

const withBuffer = (usdc: number): number =>
  usdc * (1 + DEX_MARGIN_BUFFER_PCT) + DEX_MARGIN_BUFFER_USDC;

const atLeast0 = (usdc: number): number => (usdc > 0 && Number.isFinite(usdc) ? usdc : 0);

const laneMove = (min: number, target: number): LaneMove => ({
  min: usdcText(Math.max(SMALLEST_MOVE, ceilCents(min))),
  target: usdcText(Math.max(SMALLEST_MOVE, ceilCents(target))),
});
