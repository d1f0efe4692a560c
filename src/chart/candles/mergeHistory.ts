import type { Candle, Candles } from '@/venue/candles/candle';

export const MAX_HISTORY_CANDLES = 2000;

/** Both in rising time. Of one start, the second list's candle stays. */
export function mergeCandleSeries(first: Candles, second: Candles): Candle[] {
  if (first.length === 0 || second.length === 0) return [...first, ...second];
  const merged: Candle[] = [];
  let [i, j] = [0, 0];
  while (i < first.length && j < second.length) {
    const [one, other] = [first[i]!, second[j]!];
    if (one.time < other.time) {
      merged.push(one);
      i += 1;
    } else {
      merged.push(other);
      j += 1;
      if (one.time === other.time) i += 1;
    }
  }
  return merged.concat(first.slice(i), second.slice(j));
}

export interface MergedHistory {
  bars: Candles;
  /** There was no room for the oldest ones. */
  trimmed: boolean;
}

/** The live window, with what is known from before it. */
export function mergeHistory(
  previous: Candles,
  older: Candles,
  live: Candles,
  cap = MAX_HISTORY_CANDLES,
): MergedHistory {
  const [first] = live;
  if (!first) return { bars: [...older], trimmed: false };
  const isBefore = ({ time }: Candle) => time < first.time;
  const end = previous.findIndex((bar) => !isBefore(bar));
  const kept = end < 0 ? previous : previous.slice(0, end);
  const earlier = mergeCandleSeries(older.filter(isBefore), kept);
  const room = Math.max(0, cap - live.length);
  const trimmed = earlier.length > room;
  const fitting = trimmed ? earlier.slice(earlier.length - room) : earlier;
  return { bars: fitting.length > 0 ? [...fitting, ...live] : live, trimmed };
}

/** How many older candles to ask for. */
export const nextPageSize = (held: number, count: number, cap = MAX_HISTORY_CANDLES): number =>
  Math.max(0, Math.min(count, cap - held));
