import { clamp } from '@/lib/clamp';
import type { OrderSide } from '@/trade/ticket/intent';

/*
 * What the ticket computes while somebody fills it in: plain numbers, for display and for the quote.
 * NaN stands for a figure that cannot be told.
 */

export interface TicketInputs {
  notionalUsd: number;
  leverage: number;
  /** Not above 0: the market has no limit. */
  maxLeverage: number;
  side: OrderSide;
  entry: number;
  stopLoss?: number;
  takeProfit?: number;
  pctEquity?: number;
}

export const usdToAsset = (usd: number, price: number): number => (price > 0 ? usd / price : 0);

export const assetToUsd = (amount: number, price: number): number => amount * price;

export const usdToPctEquity = (usd: number, equity: number): number =>
  equity > 0 ? (usd / equity) * 100 : 0;

export const pctEquityToUsd = (pct: number, equity: number): number => (pct / 100) * equity;

/** What a quote is asked for, as the texts that go out. */
export const submissionPair = (notionalUsd: number, leverage: number) => ({
  collateral: (leverage > 0 ? notionalUsd / leverage : 0).toFixed(2),
  leverage: String(leverage),
});

/**
 * Where the collateral is used up, down to half of what the highest leverage asks for: the venue wants that
 * to be left. Without a highest leverage, down to nothing.
 */
export function estimateLiqPrice(
  entry: number,
  leverage: number,
  side: OrderSide,
  maxLeverage = Infinity,
): number {
  if (!(entry > 0 && leverage >= 1)) return NaN;
  const away = side === 'long' ? -1 : 1;
  return (entry + (away * entry) / leverage) / (1 + away / (2 * maxLeverage));
}

/** A share of the entry price. */
export const liqDistanceFrac = (entry: number, liquidation: number): number =>
  entry > 0 && Number.isFinite(liquidation) ? Math.abs(entry - liquidation) / entry : NaN;

/** @param band how far the estimate may be off, as a share of the quoted price */
export const estimateWithinBand = (estimate: number, quoted: number, band = 0.15): boolean =>
  quoted > 0 && Number.isFinite(estimate) && Math.abs(estimate - quoted) / quoted <= band;

/** A stop keeps this share of the way between entry and liquidation from either end. */
const STOP_PAD = 0.01;

export function clampStopLoss(
  stop: number,
  entry: number,
  liquidation: number,
  side: OrderSide,
): number {
  const pad = Math.abs(entry - liquidation) * STOP_PAD;
  return side === 'long'
    ? clamp(stop, liquidation + pad, entry - pad)
    : Math.max(Math.min(stop, liquidation - pad), entry + pad);
}

/** Halfway to the liquidation. */
export function defaultStopLoss(entry: number, leverage: number, side: OrderSide): number {
  const liquidation = estimateLiqPrice(entry, leverage, side);
  return clampStopLoss(entry + (liquidation - entry) * 0.5, entry, liquidation, side);
}

export function stopLossFromOffset(
  entry: number,
  offsetPct: number,
  leverage: number,
  side: OrderSide,
): number {
  const offset = side === 'long' ? -offsetPct : offsetPct;
  const liquidation = estimateLiqPrice(entry, leverage, side);
  return clampStopLoss(entry * (1 + offset / 100), entry, liquidation, side);
}

/** @param r how many times the risk the profit is worth */
export function takeProfitFromR(entry: number, stop: number, side: OrderSide, r = 2): number {
  const reward = r * Math.abs(entry - stop);
  return side === 'long' ? entry + reward : entry - reward;
}

export function riskReward(entry: number, stop: number, takeProfit: number): number {
  const risk = Math.abs(entry - stop);
  return risk > 0 ? Math.abs(takeProfit - entry) / risk : NaN;
}

/** What keeps the ticket from being sent, in the order in which it is shown. */
export function validateTicket(ticket: TicketInputs): string[] {
  const { notionalUsd, leverage, maxLeverage, side, entry, stopLoss, takeProfit } = ticket;
  const { pctEquity } = ticket;
  const liquidation = estimateLiqPrice(entry, leverage, side);
  const isBeyond = (price: number, other: number) =>
    side === 'long' ? price > other : price < other;

  const problems: string[] = [];
  if (!(notionalUsd > 0)) problems.push('Enter a size above zero.');
  if (!(leverage >= 1)) {
    problems.push('Leverage starts at 1x.');
  } else if (maxLeverage > 0 && leverage > maxLeverage) {
    problems.push(`Max leverage for this market is ${maxLeverage}x.`);
  }
  if (pctEquity !== undefined && !(pctEquity > 0 && pctEquity <= 100)) {
    problems.push('Size must be between 0% and 100% of equity.');
  }
  if (stopLoss !== undefined && Number.isFinite(liquidation)) {
    if (!(isBeyond(entry, stopLoss) && isBeyond(stopLoss, liquidation))) {
      problems.push('Stop loss must sit between entry and the liquidation price.');
    }
  }
  if (takeProfit !== undefined && !isBeyond(takeProfit, entry)) {
    problems.push('Take profit must be on the profit side of entry.');
  }
  return problems;
}
