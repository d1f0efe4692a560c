import type { Candle } from '@/venue/candles/candle';
import type { TradeRow } from '@/venue/trades/tradeRow';

export const DAY_RANGE_TF = '15m';
/** The bar of now, and the 96 of the day before it. */
export const DAY_RANGE_BARS = 97;
const DAY_RANGE_INTERVAL_SEC = 900;
const DAY_RANGE_WINDOW_SEC = 86_400;

export interface DayRange {
  high: number;
  low: number;
}

/** The highest and the lowest price of the last 24 hours; null while no bar tells of them. */
export function rolling24hRange(
  candles: readonly Pick<Candle, 'time' | 'high' | 'low'>[],
  nowMs: number,
  lastTrade?: Pick<TradeRow, 'price' | 'time'>,
  intervalSec = DAY_RANGE_INTERVAL_SEC,
): DayRange | null {
  const usable = candles.filter(
    ({ time, high, low }) => isAboveZero(time) && isAboveZero(high) && low > 0 && high >= low,
  );
  const newest = Math.max(0, ...usable.map(({ time }) => time));
  const hasClock = isAboveZero(nowMs) && intervalSec > 0;
  const present = hasClock ? Math.floor(nowMs / 1000 / intervalSec) * intervalSec : 0;
  const from = Math.max(newest, present) - DAY_RANGE_WINDOW_SEC;

  const ofDay = usable.filter(({ time }) => time >= from);
  if (ofDay.length === 0) return null;
  const traded =
    lastTrade &&
    isAboveZero(lastTrade.price) &&
    isAboveZero(lastTrade.time) &&
    lastTrade.time >= from
      ? [lastTrade.price]
      : [];
  return {
    high: Math.max(...ofDay.map(({ high }) => high), ...traded),
    low: Math.min(...ofDay.map(({ low }) => low), ...traded),
  };
}

const isAboveZero = (value: number): boolean => Number.isFinite(value) && value > 0;
