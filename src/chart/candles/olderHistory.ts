import { TF_SECONDS } from '@/lib/timeframes';
import type { Candles } from '@/venue/candles/candle';
import type { CandleWindow } from '@/venue/candles/candleReads';
import { mergeCandleSeries, mergeHistory, nextPageSize } from './mergeHistory';

/** What a chart holds of one series: the live window, and what was read or kept from before it. */
export interface OlderHistory {
  /** The series that it belongs to. */
  key: string;
  live: Candles;
  /** Everything that can be drawn. */
  base: Candles;
  trimmed: boolean;
  /** Brought by paging. */
  older: Candles;
  /** The venue has nothing older, or there is no room for it. */
  end: 'open' | 'whole' | 'capped';
}

/** Of the candles that were asked for. */
const CLEARLY_LATER = 0.1;

/**
 * Whether the newest candles are all that the market has: they begin clearly later than asked for.
 * That there are fewer tells nothing. Some may be missing among them, or the phone's clock is fast.
 *
 * @param askedAt by that clock; null before the first answer
 */
export function isWholeHistory(
  live: Candles,
  { timeframe, count }: Pick<CandleWindow, 'timeframe' | 'count'>,
  askedAt: number | null,
): boolean {
  const [first] = live;
  if (!first || askedAt === null) return true;
  const askedFor = askedAt / 1000 - count * TF_SECONDS[timeframe];
  const missing = (first.time - askedFor) / TF_SECONDS[timeframe];
  return live.length < count && missing > count * CLEARLY_LATER;
}

export const newHistory = (key: string, live: Candles): OlderHistory => ({
  key,
  live,
  base: live,
  trimmed: false,
  older: [],
  end: 'open',
});

/** Candles that leave the moving window stay in the history. */
export function withLive(history: OlderHistory, live: Candles): OlderHistory {
  const { key, base, older } = history;
  const first = live[0]?.time;
  const last = base.at(-1)?.time;
  // After a long silence nothing would ever fill what lies between the two.
  const hasHole = first !== undefined && last !== undefined && last < first;
  if (hasHole) return newHistory(key, live);
  const hasEarlier = first !== undefined && base.length > 0 && base[0]!.time < first;
  if (older.length === 0 && !hasEarlier) return { ...history, live, base: live, trimmed: false };
  const { bars, trimmed } = mergeHistory(base, older, live);
  return { ...history, live, base: bars, trimmed };
}

/** An older page to read: so many candles that end before this time. */
export interface OlderPage {
  count: number;
  /** Milliseconds since the epoch. */
  endTimeMs: number;
}

/** The next page; null when there is no room for one. */
export function nextPage(history: OlderHistory, count: number): OlderPage | null {
  const size = nextPageSize(history.base.length, count);
  return size > 0 ? { count: size, endTimeMs: endBefore(history) } : null;
}

/** A candle that starts at the end of the range would come again. */
const endBefore = ({ base }: OlderHistory): number => (base[0]?.time ?? 0) * 1000 - 1;

export function withPage(history: OlderHistory, page: OlderPage, answer: Candles): OlderHistory {
  // The history has begun anew meanwhile: between this page and its candles others are missing.
  if (endBefore(history) !== page.endTimeMs) return history;
  const before = answer.filter(({ time }) => time * 1000 <= page.endTimeMs);
  const older = mergeCandleSeries(before, history.older);
  const { bars, trimmed } = mergeHistory(history.base, older, history.live);
  return { ...history, older, base: bars, trimmed, end: before.length === 0 ? 'whole' : 'open' };
}
