import { isRecord } from '@/lib/record';
import { byCoin } from '@/portfolio/fills/byCoin';
import type { TradeEpisode } from '@/portfolio/fills/tradeEpisodes';

/** A closed position as the backend remembers it: it alone knows the leverage. */
export interface PositionHistoryRow {
  /** The venue's name of the coin. */
  coin: string;
  leverage: number | null;
  /** Epoch milliseconds. */
  closedMs: number;
  /** Null unless it is the venue's own time. */
  openedMs: number | null;
}

export type ClosedPosition = Pick<TradeEpisode, 'coin' | 'openedMs' | 'closedMs'>;

/** For each time that is compared. */
const POSITION_HISTORY_JOIN_WINDOW_MS = 120_000;

/** Without the records that do not tell when the position was closed. */
export function parsePositionHistoryRows(positions: unknown): PositionHistoryRow[] {
  if (!Array.isArray(positions)) return [];
  return positions.filter(isRecord).flatMap((record) => {
    const closedMs = timeOf(record.closedAt);
    if (closedMs === null || typeof record.symbol !== 'string') return [];
    const leverage = Number(record.leverage);
    return {
      coin: record.symbol,
      leverage: leverage > 0 && Number.isFinite(leverage) ? leverage : null,
      closedMs,
      openedMs: record.openedAtIsVenueTime === true ? timeOf(record.openedAt) : null,
    };
  });
}

/** Pairs each closed position with one record at most, the nearest in time first. */
export function joinPositionHistory<Position extends ClosedPosition>(
  positions: readonly Position[],
  rows: readonly PositionHistoryRow[] = [],
): ReadonlyMap<Position, PositionHistoryRow> {
  const rowsOf = byCoin(rows);
  const candidates = positions
    .flatMap((position) =>
      (rowsOf.get(position.coin) ?? []).map((row) => ({
        position,
        row,
        distance: distanceOf(position, row),
      })),
    )
    .filter(({ distance }) => distance < Infinity)
    .sort((one, other) => one.distance - other.distance);

  const pairs = new Map<Position, PositionHistoryRow>();
  const taken = new Set<PositionHistoryRow>();
  for (const { position, row } of candidates) {
    if (pairs.has(position) || taken.has(row)) continue;
    pairs.set(position, row);
    taken.add(row);
  }
  return pairs;
}

function distanceOf(position: ClosedPosition, { openedMs, closedMs }: PositionHistoryRow): number {
  const gaps = [Math.abs(closedMs - position.closedMs)];
  if (openedMs !== null) gaps.push(Math.abs(openedMs - position.openedMs));
  return gaps.some((gap) => gap > POSITION_HISTORY_JOIN_WINDOW_MS)
    ? Infinity
    : gaps.reduce((sum, gap) => sum + gap);
}

function timeOf(value: unknown): number | null {
  const time = typeof value === 'string' ? Date.parse(value) : NaN;
  return Number.isFinite(time) ? time : null;
}
