import type { Candle } from '@/venue/candles/candle';

/** So many candles of an hour, from 2026 on. Each closes one higher than the one before. */
export const hourlyCandles = (count: number, changes: Partial<Candle> = {}): Candle[] =>
  Array.from({ length: count }, (_, i) => ({
    time: START + i * 3600,
    open: 100 + i,
    high: 102 + i,
    low: 99 + i,
    close: 101 + i,
    volume: 10,
    ...changes,
  }));

/** Midnight in UTC, in seconds. */
export const START = Date.UTC(2026, 0, 1) / 1000;
