import type { BracketKind } from '@/execution/stops/bracketTriggers';
import { bracketKindOf } from '@/execution/stops/bracketTriggers';
import type { SetStopsRequest, StopLeg } from '@/execution/stops/setStops';
import { clamp } from '@/lib/clamp';
import { MIN_ORDER_NOTIONAL_USDC } from '@/trade/ticket/amount/sizing';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { tradedSize } from '../sheetNumber';

export const BRACKET_KINDS: readonly BracketKind[] = ['tp', 'sl'];

/** In percent: the least and the most of a position that a stop covers. */
export const TPSL_AMOUNT_MIN_PCT = 1;
export const TPSL_AMOUNT_MAX_PCT = 100;
/** A stop loss within this share of the liquidation price may come too late. */
const TPSL_NEAR_LIQ_BAND = 0.02;

/** The stops of a position, as far as they can be changed here. */
export interface TpslBracket extends Partial<Record<BracketKind, TriggerOrderRow>> {
  /** There are others beside them. */
  blocked: boolean;
}

export function bracketFromTriggers(triggers: readonly TriggerOrderRow[]): TpslBracket {
  const bracket: TpslBracket = { blocked: false };
  for (const trigger of triggers) {
    const kind = bracketKindOf(trigger);
    if (kind === null) continue;
    if (kind === 'unknown' || bracket[kind]) bracket.blocked = true;
    else bracket[kind] = trigger;
  }
  return bracket;
}

export interface PlannedLeg {
  tpsl: BracketKind;
  /** A decimal text. */
  triggerPx: string;
  /** A limit order at the trigger price. */
  limit: boolean;
}

export interface TpslPlan extends Pick<SetStopsRequest, 'size'> {
  legs: readonly StopLeg[];
}

/** Null without a leg, and for a size that covers nothing. */
export function planTpslOrder(
  size: number,
  fullSize: number,
  legs: readonly PlannedLeg[],
): TpslPlan | null {
  if (!(size > 0) || legs.length === 0) return null;
  // Only market orders can follow a position that grows or shrinks.
  const isWhole = size === fullSize && !legs.some(({ limit }) => limit);
  return {
    size: isWhole ? '0' : String(size),
    legs: legs.map(({ tpsl, triggerPx, limit }) => ({ tpsl, triggerPx, isMarket: !limit })),
  };
}

/** What a stop covers, in coins. A new one covers all of the position. */
export function coveredSize(
  trigger: Pick<TriggerOrderRow, 'sz'> | undefined,
  fullSize: number,
): number {
  const size = Number(trigger?.sz);
  return size > 0 ? Math.min(size, fullSize) : fullSize;
}

/** One request takes one size. That of the stop loss comes first: it protects. */
export function planStops(
  fullSize: number,
  legs: readonly (PlannedLeg & { size: number })[],
): TpslPlan[] {
  const sizes = [...new Set(legs.map(({ size }) => size).reverse())];
  return sizes.flatMap((size) => {
    const covered = legs.filter((leg) => leg.size === size);
    return planTpslOrder(size, fullSize, covered) ?? [];
  });
}

/**
 * The venue refuses such a part, and by then the old stop is gone. It may value it at the trigger
 * price, or at the mark.
 */
export const isWorthTooLittle = (
  { size, legs }: TpslPlan,
  position: { size: number; mark: number; szDecimals: number | undefined },
): boolean =>
  Number(size) > 0 &&
  Number(size) < position.size &&
  legs.some(({ triggerPx }) => {
    const price = Math.min(Number(triggerPx), position.mark || Infinity);
    return tradedSize(Number(size), position.szDecimals) * price < MIN_ORDER_NOTIONAL_USDC;
  });

/** In coins; 0 for a share that is none. */
export function tpslCloseSize(fullSize: number, pct: number): number {
  const isShare = Number.isInteger(pct) && pct >= TPSL_AMOUNT_MIN_PCT && pct <= TPSL_AMOUNT_MAX_PCT;
  if (!isShare || !Number.isFinite(fullSize) || !(fullSize > 0)) return 0;
  return pct === TPSL_AMOUNT_MAX_PCT ? fullSize : (fullSize * pct) / 100;
}

export const tpslAmountPct = (value: number): number =>
  clamp(Math.round(value), TPSL_AMOUNT_MIN_PCT, TPSL_AMOUNT_MAX_PCT);

interface StopAndLiquidation {
  side: 'long' | 'short';
  stopPx: number;
  /** 0: nothing would liquidate the position, or nobody knows. */
  liquidationPx: number;
}

export const stopNearLiquidation = (prices: StopAndLiquidation): boolean =>
  roomToLiquidation(prices) <= TPSL_NEAR_LIQ_BAND;

/** It may never execute. */
export const stopBeyondLiquidation = (prices: StopAndLiquidation): boolean =>
  roomToLiquidation(prices) <= 0;

/** As a share of the liquidation price; without end where one of the prices is missing. */
function roomToLiquidation({ side, stopPx, liquidationPx }: StopAndLiquidation): number {
  if (!(stopPx > 0) || !(liquidationPx > 0)) return Infinity;
  const room = (stopPx - liquidationPx) / liquidationPx;
  return side === 'long' ? room : -room;
}
