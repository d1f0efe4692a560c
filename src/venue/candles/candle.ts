import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';

/** One bar. */
export interface Candle {
  /** Its start, in seconds since the epoch. */
  readonly time: number;
  readonly open: number;
  readonly high: number;
  readonly low: number;
  readonly close: number;
  /** In coins. */
  readonly volume: number;
}

/** Oldest first, at most one bar for each start. */
export type Candles = readonly Candle[];

/** Reads one bar of an answer or of the stream; undefined when any part of it is unreadable. */
export function candleRow(row: unknown): Candle | undefined {
  if (!isRecord(row)) return undefined;
  const { t } = row;
  const open = venueDecimal(row.o);
  const high = venueDecimal(row.h);
  const low = venueDecimal(row.l);
  const close = venueDecimal(row.c);
  const volume = venueDecimal(row.v);
  if (typeof t !== 'number' || !Number.isFinite(t) || t <= 0) return undefined;
  if (open === null || high === null || low === null || close === null || volume === null) {
    return undefined;
  }
  return { time: Math.floor(t / 1000), open, high, low, close, volume };
}

export function parseCandleSnapshot(answer: unknown): Candles {
  const candles = Array.isArray(answer) ? answer.map(candleRow) : [undefined];
  if (!candles.every((candle) => candle !== undefined)) {
    throw new Error('candleSnapshot: unrecognized answer');
  }
  return candles;
}

/**
 * The series with bars of the stream in it: a newer state of the last bar, or the next ones. At
 * most `count` bars stay.
 */
export function withNewerBars(candles: Candles, bars: Iterable<Candle>, count: number): Candles {
  const next = [...candles];
  for (const bar of bars) {
    const last = next.at(-1);
    if (last && bar.time < last.time) continue;
    if (last?.time === bar.time) next.pop();
    next.push(bar);
  }
  return next.slice(-count);
}
