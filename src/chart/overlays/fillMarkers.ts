import { DAY_MS } from '@/lib/durations';
import type { Candles } from '@/venue/candles/candle';
import type { UserFill } from '@/venue/history/fills';

export const ORDER_HISTORY_CAP = 200;
export const ORDER_HISTORY_WINDOW_DAYS = 30;

/** An order that has opened a position, or added to one. */
export interface OrderMarker {
  oid: number;
  side: 'buy' | 'sell';
  /** Of its last fill, in milliseconds since the epoch. */
  timeMs: number;
  /** The average price. */
  px: number;
  fills: number;
}

/** The badges of one candle, by the orders that they stand for. */
export interface MarkerSlot {
  /** Of the candle, among those given. */
  index: number;
  soldBy?: number;
  boughtBy?: number;
}

interface MarkerOptions {
  days?: number;
  cap?: number;
}

/** The newest first. */
export function groupFillsToOrderMarkers(
  fills: readonly UserFill[],
  coin: string,
  nowMs: number,
  { days = ORDER_HISTORY_WINDOW_DAYS, cap = ORDER_HISTORY_CAP }: MarkerOptions = {},
): OrderMarker[] {
  const byOrder = new Map<number, UserFill[]>();
  for (const fill of fills) {
    const isRecent = fill.time >= nowMs - days * DAY_MS;
    if (fill.coin !== coin || !isRecent || isReducingFill(fill.dir)) continue;
    const ofOrder = byOrder.get(fill.oid);
    if (ofOrder) ofOrder.push(fill);
    else byOrder.set(fill.oid, [fill]);
  }
  return [...byOrder]
    .map(([oid, ofOrder]) => markerOf(oid, ofOrder))
    .sort((one, other) => other.timeMs - one.timeMs || other.oid - one.oid)
    .slice(0, cap);
}

function markerOf(oid: number, fills: readonly UserFill[]): OrderMarker {
  let [value, size, timeMs] = [0, 0, 0];
  for (const { px, sz, time } of fills) {
    value += px * sz;
    size += sz;
    timeMs = Math.max(timeMs, time);
  }
  const side = fills[0]!.side === 'B' ? 'buy' : 'sell';
  return { oid, side, timeMs, px: value / size, fills: fills.length };
}

/** @param direction the venue's word for what a fill did */
export const isReducingFill = (direction: string): boolean => /^close\b|liquidat/i.test(direction);

interface SlotOptions {
  /** When the candle after the last one given begins, in seconds. */
  nextBarTime?: number;
  stepSec?: number | null;
}

/** One badge of each side at most for a candle: that of the oldest order. */
export function markersToSlots(
  markers: readonly OrderMarker[],
  candles: Candles,
  { nextBarTime, stepSec }: SlotOptions = {},
): MarkerSlot[] {
  const last = candles.at(-1);
  if (!last) return [];
  const end = nextBarTime ?? (stepSec ? last.time + stepSec : Infinity);
  const slots = new Map<number, MarkerSlot>();
  const oldestFirst = [...markers].sort(
    (one, other) => one.timeMs - other.timeMs || one.oid - other.oid,
  );
  for (const { timeMs, oid, side } of oldestFirst) {
    const time = timeMs / 1000;
    if (time < candles[0]!.time || time >= end) continue;
    const index = lastStartedBy(candles, time);
    const slot = slots.get(index) ?? { index };
    if (side === 'sell') slot.soldBy ??= oid;
    else slot.boughtBy ??= oid;
    slots.set(index, slot);
  }
  return [...slots.values()].sort((one, other) => one.index - other.index);
}

/** The first candle must have started by then. */
function lastStartedBy(candles: Candles, time: number): number {
  let [low, high] = [0, candles.length - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if (candles[middle]!.time <= time) low = middle;
    else high = middle - 1;
  }
  return low;
}
