import { DAY_MS } from '@/lib/durations';
import { TF_SECONDS, type Timeframe } from '@/lib/timeframes';
import type { Candles } from './candle';

const CANDLE_CACHE_MAX = 60;
const CANDLE_CACHE_MS = 60_000;
const CANDLE_CACHE_LONG_MS = 300_000;

export interface CandleCopy {
  /** When it was stored, in milliseconds since the epoch. */
  readonly at: number;
  readonly candles: Candles;
}

export interface CandleCache {
  /** Also marks the series as used. */
  get(key: string): CandleCopy | undefined;
  set(key: string, copy: CandleCopy): void;
  delete(key: string): void;
  /** When the series was stored, without marking it as used. */
  storedAt(key: string): number | null;
}

/** The series that were used last. */
export function createCandleCache(): CandleCache {
  const copies = new Map<string, CandleCopy>();

  function set(key: string, copy: CandleCopy) {
    copies.delete(key);
    copies.set(key, copy);
    if (copies.size > CANDLE_CACHE_MAX) copies.delete(copies.keys().next().value!);
  }

  return {
    get(key) {
      const copy = copies.get(key);
      if (copy) set(key, copy);
      return copy;
    },
    set,
    delete: (key) => void copies.delete(key),
    storedAt: (key) => copies.get(key)?.at ?? null,
  };
}

/** A copy of daily or longer bars is over with the UTC day: a new bar has begun. */
export function candleCopyFresh(timeframe: Timeframe, storedAt: number, now: number): boolean {
  const age = now - storedAt;
  if (TF_SECONDS[timeframe] * 1000 < DAY_MS) return age < CANDLE_CACHE_MS;
  return age < CANDLE_CACHE_LONG_MS && Math.floor(storedAt / DAY_MS) === Math.floor(now / DAY_MS);
}
