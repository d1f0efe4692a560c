import type { ServerPositionRow } from '@contract/backend';
import { sameItems } from '@/lib/sameItems';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { symbolForCoin, type MarketDirectory } from '@/markets/marketDirectory';
import type { PositionsRead, VenuePositions } from '@/venue/account/livePositions';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { isOptimisticPositionId, positionRowFromVenueMeta } from '../actions/positionRows';
import { dueRead, type ProofMoment } from './dueRead';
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
/** While the backend lists what the venue does not have, the proof is renewed in time. */
const FLAT_EVIDENCE_RENEW_MS = 10_000;
/** How often in a row the venue has to leave a position out before it reads as closing. */
const CLOSING_ABSENT_READS = 2;

export interface PositionRoundFacts {
  wallet: string | undefined;
  /** False in a preview build: the backend's list is all there is. */
  isLive: boolean;
  backendRows: readonly ServerPositionRow[];
  /** The backend has answered for whoever is signed in. */
  isBackendAnswered: boolean;
  isBackendFailing: boolean;
  venue: Pick<VenuePositions, 'byCoin' | 'reads'>;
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
  /** The reads that were counted last, by dex. */
  counted: VenuePositions['reads'];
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
  counted: new Map(),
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
  facts: PositionRoundFacts,
  now: number,
): Round<PositionMemory, readonly ShownPosition[]> {
  const last = before.wallet === facts.wallet ? before : newPositionMemory(facts.wallet);
  const open = facts.backendRows.filter(({ status }) => status === 'open');
  const memory = { ...last, ...withListing(last, open, now) };

  const verdicts = open.map((row) => venueFlatVerdict(row, memory.anchors, facts, now));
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

  const moments = open.flatMap((row) => proofMoment(row, memory.anchors, facts) ?? []);
  const read = dueRead(moments, memory.askedFor, now);
  const lapses = open
    .filter((_, index) => verdicts[index] === 'hide')
    .map((row) => readOf(row, facts)!.readStartedAt + POSITION_FLAT_EVIDENCE_FRESH_MS);

  return {
    memory: {
      ...memory,
      absences,
      counted: facts.venue.reads,
      askedFor: read.askedFor,
      made,
      view,
    },
    view,
    dueDexes: read.dueDexes,
    nextAt: earliest(read.nextAt, ...lapses),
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
  facts: PositionRoundFacts,
  now: number,
): 'hide' | 'lapsed' | null {
  const read = missedBy(row, facts);
  const graceEnd = graceEndOf(anchors, row.id);
  if (!read || graceEnd === null || read.readStartedAt <= graceEnd) return null;
  return now - read.readStartedAt > POSITION_FLAT_EVIDENCE_FRESH_MS ? 'lapsed' : 'hide';
}

/** When a read can next prove or confirm that the venue does not have what the backend lists. */
function proofMoment(
  row: ServerPositionRow,
  anchors: RowAnchors,
  facts: PositionRoundFacts,
): ProofMoment | null {
  const read = missedBy(row, facts);
  const graceEnd = graceEndOf(anchors, row.id);
  if (!read || graceEnd === null) return null;
  const isProven = read.readStartedAt > graceEnd;
  return {
    dex: dexOfRow(row),
    at: isProven ? read.readStartedAt + FLAT_EVIDENCE_RENEW_MS : graceEnd,
  };
}

/** What the venue has and the backend does not list, by the record it is made of. */
function venueOnlyRows(
  { flatAt, made }: PositionMemory,
  open: readonly ServerPositionRow[],
  { isLive, isBackendAnswered, isBackendFailing, venue, markets }: PositionRoundFacts,
): [VenuePositionMeta, ServerPositionRow][] {
  const { byCoin, reads } = venue;
  if (!isLive || !(isBackendFailing || isBackendAnswered)) return [];

  const listedCoins = new Set(open.map(coinOf));
  // A position that was just closed is still in reads that began before.
  const isVouched = (coin: string) =>
    (reads.get(dexOf(coin) ?? '')?.readStartedAt ?? 0) >
    (flatAt.get(coin) ?? -Infinity) + VENUE_HIDE_GRACE_MS;
  return [...byCoin.values()].flatMap((meta) => {
    const { coin } = meta;
    if (listedCoins.has(coin) || !(isBackendFailing || isVouched(coin))) return [];
    const row = made.get(meta) ?? positionRowFromVenueMeta(meta, symbolForCoin(markets, coin));
    return row ? [[meta, row]] : [];
  });
}

function withAbsences(
  { absences, counted }: PositionMemory,
  rows: readonly ServerPositionRow[],
  facts: PositionRoundFacts,
): ReadonlyMap<string, number> {
  if (counted === facts.venue.reads) return absences;
  const missing = new Map<string, number>();
  for (const row of rows) {
    const read = missedBy(row, facts);
    if (!read) continue;
    const isNew = read.updatedAt !== counted.get(dexOfRow(row))?.updatedAt;
    missing.set(coinOf(row), (absences.get(coinOf(row)) ?? 0) + (isNew ? 1 : 0));
  }
  return missing;
}

const readOf = (row: ServerPositionRow, { venue }: PositionRoundFacts): PositionsRead | undefined =>
  venue.reads.get(dexOfRow(row));

/** The read of the dex of this row, if the venue named no such position in it. */
const missedBy = (row: ServerPositionRow, facts: PositionRoundFacts): PositionsRead | undefined =>
  facts.isLive && !facts.venue.byCoin.has(coinOf(row)) ? readOf(row, facts) : undefined;

const dexOfRow = ({ symbol }: ServerPositionRow): string => dexOf(symbol) ?? '';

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
