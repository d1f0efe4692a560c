import { base64Bytes } from '@/lib/base64';
import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { utf8Text } from '@/lib/utf8';
import { isPositiveInteger } from '@/lib/wholeNumber';
import type { BookLevel, BookLevels, BothSides } from './bookLevels';
import { inflateRaw } from './inflate';

export interface L2Snapshot {
  kind: 'snapshot';
  coin: string;
  /** Milliseconds since the epoch. */
  time: number;
  book: BookLevels;
}

export interface L2Diff {
  kind: 'diff';
  coin: string;
  time: number;
  /** Levels to set, by price. */
  set: BothSides<readonly BookLevel[]>;
  /** Positions to remove, counted before the diff. */
  gone: BothSides<readonly number[]>;
}

export type L2Frame = L2Snapshot | L2Diff;

const UNSIGNED_DECIMAL = /^\d+(?:\.\d+)?$/;

/** Reads a message of the compressed book stream; null when any part of it is unreadable. */
export function decodeL2(data: unknown): L2Frame | null {
  if (!isRecord(data)) return null;
  if (data.s !== undefined) return parseSnapshot(data.s);
  if (data.u !== undefined) return parseDiff(data.u);
  if (typeof data.c !== 'string') return null;
  try {
    return parseDiff(JSON.parse(utf8Text(inflateRaw(base64Bytes(data.c)))));
  } catch {
    return null;
  }
}

/** The book after the diff; null when the diff is not one to this book. */
export function applyL2Diff({ bids, asks }: BookLevels, { set, gone }: L2Diff): BookLevels | null {
  const newBids = changedSide(bids, set[0], gone[0], (price, other) => price > other);
  const newAsks = changedSide(asks, set[1], gone[1], (price, other) => price < other);
  return newBids && newAsks ? { bids: newBids, asks: newAsks } : null;
}

function changedSide(
  side: readonly BookLevel[],
  set: readonly BookLevel[],
  gone: readonly number[],
  comesBefore: (price: number, other: number) => boolean,
): readonly BookLevel[] | null {
  if (gone.some((position) => position >= side.length)) return null;
  if (set.length === 0 && gone.length === 0) return side;

  const levels = side.slice();
  // From the end, so that the other positions stay true.
  const fromEnd = [...new Set(gone)].sort((one, other) => other - one);
  for (const position of fromEnd) levels.splice(position, 1);
  for (const level of set) {
    let at = 0;
    while (at < levels.length && comesBefore(levels[at]!.price, level.price)) at += 1;
    levels.splice(at, levels[at]?.price === level.price ? 1 : 0, level);
  }
  return levels;
}

function parseSnapshot(snapshot: unknown): L2Snapshot | null {
  if (!isRecord(snapshot)) return null;
  const { coin, time, levels } = snapshot;
  const sides = parseBoth(levels, (level) => parseLevel(level, 'px', 'sz'));
  if (!isText(coin) || !isPositiveInteger(time) || !sides) return null;
  return { kind: 'snapshot', coin, time, book: { bids: sides[0], asks: sides[1] } };
}

function parseDiff(diff: unknown): L2Diff | null {
  if (!isRecord(diff)) return null;
  const { c: coin, t: time, l, r } = diff;
  const set = parseBoth(l, (level) => parseLevel(level, 'p', 's'));
  const gone = parseBoth(r, parsePosition);
  if (!isText(coin) || !isPositiveInteger(time) || !set || !gone) return null;
  return { kind: 'diff', coin, time, set, gone };
}

function parseBoth<T>(value: unknown, parse: (item: unknown) => T | null): BothSides<T[]> | null {
  if (!Array.isArray(value) || value.length !== 2) return null;
  const bids = parseAll(value[0], parse);
  const asks = parseAll(value[1], parse);
  return bids && asks ? [bids, asks] : null;
}

function parseAll<T>(value: unknown, parse: (item: unknown) => T | null): T[] | null {
  if (!Array.isArray(value)) return null;
  const items: T[] = [];
  for (const item of value) {
    const parsed = parse(item);
    if (parsed === null) return null;
    items.push(parsed);
  }
  return items;
}

function parseLevel(level: unknown, priceKey: string, sizeKey: string): BookLevel | null {
  if (!isRecord(level)) return null;
  const price = positiveDecimal(level[priceKey]);
  const size = positiveDecimal(level[sizeKey]);
  return price && size ? { price, size } : null;
}

/** The number of an unsigned decimal text above 0; else 0. */
function positiveDecimal(value: unknown): number {
  return typeof value === 'string' && UNSIGNED_DECIMAL.test(value) ? Number(value) : 0;
}

const parsePosition = (value: unknown): number | null =>
  Number.isInteger(value) && (value as number) >= 0 ? (value as number) : null;
