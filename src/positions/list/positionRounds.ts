import type { ServerPositionRow } from '@contract/backend';
import { sameItems } from '@/lib/sameItems';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { symbolForCoin, type MarketDirectory } from '@/markets/marketDirectory';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { VenuePositionMetaQuery } from '@/venue/account/useVenuePositionMeta';
import { isOptimisticPositionId, positionRowFromVenueMeta } from '../actions/positionRows';
import { dueRead } from './dueRead';
import type { Round } from './reconciler';
import {
  graceEndOf,
  NO_ANCHORS,
  VENUE_HIDE_GRACE_MS,
  withListedRows,
  type RowAnchors,
} from './rowAnchors';

/** A read of positions that began longer ago no longer hides what the backend lists. */
export const POSITION_FLAT_EVIDENCE_FRESH_MS = 20_000;
/** How often in a row the venue has to leave a position out before it reads as closing. */
const CLOSING_ABSENT_READS = 2;

export interface PositionFacts {
  wallet: string | undefined;
  /** False in a preview build: the backend's list is all there is. */
  isLive: boolean;
  backendRows: readonly ServerPositionRow[];
  /** The backend has answered for whoever is signed in. */
  isBackendAnswered: boolean;
  isBackendFailing: boolean;
  venue: Pick<
    VenuePositionMetaQuery,
    'byCoin' | 'state' | 'readStartedAt' | 'updatedAt' | 'answeredLanes'
  >;
  markets: MarketDirectory;
}

export interface ShownPosition {
  row: ServerPositionRow;
  /** The venue no longer has it, or nobody can say. Nothing can be done with it. */
  isClosing: boolean;
}

export interface PositionMemory {
  wallet: string | undefined;
  anchors: RowAnchors;
  /** The coins of what the backend lists, by row id; without rows that the app has made itself. */
  listed: ReadonlyMap<string, string>;
  /** By coin: when the backend stopped listing a position. */
  flatAt: ReadonlyMap<string, number>;
  /** By coin: how many reads in a row did not have it. */
  absences: ReadonlyMap<string, number>;
  /** The read that was counted last. */
  countedAt: number;
  askedFor: number;
  /** Rows made of what the venue says, kept while that stays the same. */
  made: ReadonlyMap<VenuePositionMeta, ServerPositionRow>;
  view: readonly ShownPosition[];
}

export const NO_POSITIONS: readonly ShownPosition[] = [];

export const newPositionMemory = (wallet?: string): PositionMemory => ({
  wallet,
  anchors: NO_ANCHORS,
  listed: new Map(),
  flatAt: new Map(),
  absences: new Map(),
  countedAt: 0,
  askedFor: 0,
  made: new Map(),
  view: NO_POSITIONS,
});

/**
 * Backend and venue disagree for seconds after every fill. What is shown follows the one that can
 * know: a row goes when a read of the venue that began late enough lacks it, and a position that
 * only the venue has is added.
 */
export function reconcilePositions(
  before: PositionMemory,
  facts: PositionFacts,
  now: number,
): Round<PositionMemory, readonly ShownPosition[]> {
  const last = before.wallet === facts.wallet ? before : newPositionMemory(facts.wallet);
  const open = facts.backendRows.filter(({ status }) => status === 'open');
  const memory = { ...last, ...withListing(last, open, now) };
  const { state, readStartedAt } = facts.venue;
  const isJudged = facts.isLive && state === 'ready' && readStartedAt > 0;

  const verdicts = open.map((row) => isJudged && venueFlatVerdict(row, memory.anchors, facts, now));
  const listedRows = open.filter((_, index) => verdicts[index] !== 'hide');
  const made = new Map(venueOnlyRows(memory, open, facts));
  const rows = [...listedRows, ...made.values()];

  const absences = withAbsences(memory, rows, facts);
  const isClosing = (row: ServerPositionRow) =>
    facts.isLive &&
    (verdicts[open.indexOf(row)] === 'lapsed' ||
      (absences.get(coinOf(row)) ?? 0) >= CLOSING_ABSENT_READS);
  const view = keptView(
    last.view,
    rows.map((row) => ({ row, isClosing: isClosing(row) })),
  );

  const graceEnds = open
    .filter((row) => isJudged && !facts.venue.byCoin.has(coinOf(row)))
    .flatMap(({ id }) => graceEndOf(memory.anchors, id) ?? [])
    .filter((graceEnd) => readStartedAt <= graceEnd);
  const read = dueRead(graceEnds, memory.askedFor, now);
  const lapsesAt = verdicts.includes('hide')
    ? readStartedAt + POSITION_FLAT_EVIDENCE_FRESH_MS
    : null;

  return {
    memory: {
      ...memory,
      absences,
      countedAt: facts.venue.updatedAt,
      askedFor: read.askedFor,
      made,
      view,
    },
    view,
    isReadDue: read.isDue,
    nextAt: earliest(read.nextAt, lapsesAt),
  };
}

function withListing(last: PositionMemory, open: readonly ServerPositionRow[], now: number) {
  const listed = new Map(
    open
      .filter(({ id }) => !isOptimisticPositionId(id))
      .map((row) => [row.id, coinOf(row)] as const),
  );
  const flatAt = new Map(last.flatAt);
  for (const [id, coin] of last.listed) if (!listed.has(id)) flatAt.set(coin, now);
  const ids = open.map(({ id }) => id);
  return { listed, flatAt, anchors: withListedRows(last.anchors, ids, now) };
}

/** "hide": the venue has no such position. "lapsed": it had none, and has not been heard since. */
function venueFlatVerdict(
  row: ServerPositionRow,
  anchors: RowAnchors,
  { venue }: PositionFacts,
  now: number,
): 'hide' | 'lapsed' | null {
  const { readStartedAt } = venue;
  const graceEnd = graceEndOf(anchors, row.id);
  if (graceEnd === null || readStartedAt <= graceEnd || !isMissing(row, venue)) return null;
  return now - readStartedAt > POSITION_FLAT_EVIDENCE_FRESH_MS ? 'lapsed' : 'hide';
}

/** What the venue has and the backend does not list, by the record it is made of. */
function venueOnlyRows(
  { flatAt, made }: PositionMemory,
  open: readonly ServerPositionRow[],
  { isLive, isBackendAnswered, isBackendFailing, venue, markets }: PositionFacts,
): [VenuePositionMeta, ServerPositionRow][] {
  const { byCoin, state, readStartedAt } = venue;
  const isBackendCurrent = isBackendAnswered && !isBackendFailing;
  if (!isLive || !(isBackendFailing || (isBackendCurrent && state === 'ready'))) return [];

  const listedCoins = new Set(open.map(coinOf));
  // A position that was just closed is still in reads that began before.
  const isVouched = (coin: string) =>
    readStartedAt > 0 && readStartedAt > (flatAt.get(coin) ?? -Infinity) + VENUE_HIDE_GRACE_MS;
  return [...byCoin.values()].flatMap((meta) => {
    const { coin } = meta;
    if (listedCoins.has(coin) || !(isBackendFailing || isVouched(coin))) return [];
    const row = made.get(meta) ?? positionRowFromVenueMeta(meta, symbolForCoin(markets, coin));
    return row ? [[meta, row]] : [];
  });
}

function withAbsences(
  { absences, countedAt }: PositionMemory,
  rows: readonly ServerPositionRow[],
  { isLive, venue }: PositionFacts,
): ReadonlyMap<string, number> {
  const { state, updatedAt } = venue;
  if (!isLive || state !== 'ready' || updatedAt === 0 || updatedAt === countedAt) return absences;
  const missing = new Set(rows.filter((row) => isMissing(row, venue)).map(coinOf));
  return new Map([...missing].map((coin) => [coin, (absences.get(coin) ?? 0) + 1]));
}

/** The venue was asked about the dex of this row, and named no such position. */
const isMissing = (
  row: ServerPositionRow,
  { byCoin, answeredLanes }: PositionFacts['venue'],
): boolean => answeredLanes?.includes(dexOf(row.symbol) ?? '') === true && !byCoin.has(coinOf(row));

const coinOf = ({ symbol }: ServerPositionRow): string => hlCoin(symbol);

/** Each position, and the whole list, stays the same object until it changes. */
function keptView(
  last: readonly ShownPosition[],
  next: readonly ShownPosition[],
): readonly ShownPosition[] {
  const kept = next.map(
    (position) =>
      last.find(({ row, isClosing }) => row === position.row && isClosing === position.isClosing) ??
      position,
  );
  return sameItems(last, kept) ? last : kept;
}

function earliest(...moments: (number | null)[]): number | null {
  const known = moments.filter((moment) => moment !== null);
  return known.length > 0 ? Math.min(...known) : null;
}
