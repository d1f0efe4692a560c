import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';
import type { BookLevel, BookLevels } from '../l2/bookLevels';

/** The best offer on each side; null where nobody offers. */
export interface Bbo {
  readonly bid: BookLevel | null;
  readonly ask: BookLevel | null;
}

/** Reads an `l2Book` answer or message; null when a single level is unreadable. */
export function parseBookLevels(answer: unknown): BookLevels | null {
  const levels = isRecord(answer) ? answer.levels : null;
  if (!Array.isArray(levels) || levels.length !== 2) return null;
  const bids = bookSide(levels[0]);
  const asks = bookSide(levels[1]);
  return bids && asks ? { bids, asks } : null;
}

export function parseBbo(data: unknown): Bbo | null {
  const best = isRecord(data) ? data.bbo : null;
  if (!Array.isArray(best) || best.length !== 2) return null;
  const [bid, ask] = best.map((level: unknown) => (level === null ? null : bookLevel(level)));
  return bid === undefined || ask === undefined ? null : { bid, ask };
}

/** The venue's own time of a message, in milliseconds; null when it names none. */
export function venueTimeOf(data: unknown): number | null {
  const time = isRecord(data) ? data.time : null;
  return Number.isInteger(time) && (time as number) > 0 ? (time as number) : null;
}

function bookSide(levels: unknown): BookLevel[] | undefined {
  if (!Array.isArray(levels)) return undefined;
  const side = levels.map(bookLevel);
  return side.every((level) => level !== undefined) ? side : undefined;
}

function bookLevel(level: unknown): BookLevel | undefined {
  if (!isRecord(level)) return undefined;
  const price = venueDecimal(level.px);
  const size = venueDecimal(level.sz);
  if (price === null || price <= 0 || size === null || size < 0) return undefined;
  return { price, size };
}
