import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import type { SpotBalance, SpotUsdcBalance } from './balances/spotBalances';
import type { DexAccount } from './clearinghouse';
import type { AccountMode } from './mode/accountMode';
import type { AccountModeSnapshot } from './mode/accountModes';
import type { PortfolioWindows } from './portfolio';
import type { VenuePositionMeta } from './positions';

/** Reads may be put together when they were sent within this time. */
export const ACCOUNT_TICK_SPAN_MS = 500;

/** Prices may have moved the profit of open positions between two reads. */
const MOVED_TOLERANCE = 0.1;

/** What is known of one dex. After a failed read it holds the last good answer. */
export interface LaneRead {
  acct: DexAccount | null;
  /** The last read failed. */
  error: boolean;
  /** When the answer came, in epoch milliseconds; 0 before the first. */
  at: number;
  /** When its read was sent. */
  asked?: number;
  positions?: readonly VenuePositionMeta[];
}

/** What is known of the spot balances, in the same way. */
export interface SpotRead {
  row: SpotUsdcBalance | null;
  error: boolean;
  at: number;
  asked: number;
  /** Null also where a balance other than USDC could not be read. */
  rows: readonly SpotBalance[] | null;
}

/** Equity and positions as they stood at one moment. */
export interface AccountSnapshot {
  /** In lower case. */
  wallet: string;
  /** Builder dexes, sorted. */
  lanes: readonly string[];
  /** Counts the snapshots of this wallet, from 1. */
  seq: number;
  /** When its newest answer came. */
  at: number;
  /** When its reads were sent; null where those of the positions were too far apart. */
  asked: number | null;
  /** When the older read was sent of those by which money comes and goes: main dex and spot balance. */
  moneyAsked: number;
  model: 'standard' | 'unified';
  equity: number;
  /** Those of the main dex first. */
  positions: readonly VenuePositionMeta[];
  byCoin: ReadonlyMap<string, VenuePositionMeta>;
  spotRows: readonly SpotBalance[] | null;
  /** A read behind it has failed since. */
  stale: boolean;
}

/** What the account was worth and has earned until now, as the venue keeps it. */
export interface AccountHistory {
  wallet: string;
  portfolio: PortfolioWindows;
  at: number;
  asked: number;
  /** From a snapshot of the same moment; null while there is none. */
  equityAtRead: number | null;
  /** Present with `equityAtRead`. `value` is signed. */
  positionsAtRead?: { coin: string; szi: number; value: number }[];
  stale: boolean;
}

export type SnapshotParts = Omit<AccountSnapshot, 'wallet' | 'lanes' | 'seq' | 'byCoin' | 'stale'>;

/**
 * Puts the reads of an account together. "wait": they do not yet make one moment. "none": for this
 * kind of account there is no snapshot. The main dex comes first.
 */
export function accountSnapshotParts(
  mode: AccountMode,
  lanes: readonly (LaneRead | undefined)[],
  spot: SpotRead,
): SnapshotParts | 'wait' | 'none' {
  if (mode !== 'standard' && mode !== 'unified') return 'none';
  const answered = lanes.flatMap((lane) =>
    lane?.acct && lane.positions && lane.asked !== undefined
      ? { ...lane, acct: lane.acct, positions: lane.positions, asked: lane.asked }
      : [],
  );
  if (answered.length < lanes.length) return 'wait';
  const active = answered.filter(({ positions }) => positions.length > 0);
  const positions = answered.flatMap((lane) => lane.positions);
  const activeAsks = active.map(({ asked }) => asked);
  const lastAsk = Math.max(...answered.map(({ asked }) => asked));

  if (mode === 'unified') {
    const isOneMoment =
      lastAsk - spot.asked <= ACCOUNT_TICK_SPAN_MS && areTogether([spot.asked, ...activeAsks]);
    if (!spot.row || !isOneMoment) return 'wait';
    return {
      model: mode,
      equity: spot.row.total,
      positions,
      spotRows: spot.rows,
      asked: spot.asked,
      moneyAsked: spot.asked,
      at: Math.max(spot.at, ...active.map(({ at }) => at)),
    };
  }
  const firstActiveAsk = active.length > 0 ? Math.min(...activeAsks) : lastAsk;
  return {
    model: mode,
    equity: answered.reduce((sum, { acct }) => sum + acct.accountValue, 0),
    positions,
    spotRows: spot.rows,
    asked: areTogether(activeAsks) ? firstActiveAsk : null,
    moneyAsked: Math.min(spot.asked, answered[0]!.asked),
    at: Math.max(spot.at, ...answered.map(({ at }) => at)),
  };
}

/**
 * Everything has to be read from then on before it makes one account, in epoch milliseconds. Balances
 * from before a change of its kind would count twice, or not at all.
 */
export function neededFrom(
  last: AccountSnapshot | null,
  { mode, changedBy }: AccountModeSnapshot,
  spot: SpotRead,
): number {
  const mayBeOfOtherKind = last?.model === mode && hasChangedPlace(last, spot);
  return mayBeOfOtherKind ? spot.asked : changedBy;
}

/** As much USDC has come to the spot balance, or has left it, as one of the two sides held. */
function hasChangedPlace({ equity, spotRows }: AccountSnapshot, { row }: SpotRead): boolean {
  if (!spotRows || !row) return false;
  const before = spotRows.find(({ token }) => token === USDC_TOKEN_INDEX)?.total ?? 0;
  const moved = Math.abs(row.total - before);
  const isAllOfSpot = Math.max(equity, row.total) < before * MOVED_TOLERANCE;
  return isAllOfSpot || (equity > 0 && Math.abs(moved - equity) <= equity * MOVED_TOLERANCE);
}

/** True when a read failed on which a snapshot of this model rests. */
export function accountInputsFailed(
  mode: AccountMode,
  lanes: readonly (LaneRead | undefined)[],
  spot: SpotRead,
): boolean {
  const matters = (lane: LaneRead) => mode === 'standard' || (lane.positions?.length ?? 0) > 0;
  return spot.error || lanes.some((lane) => lane?.error && matters(lane));
}

/** No read behind them has been answered anew. */
export const isSameReading = (one: SnapshotParts, other: SnapshotParts): boolean =>
  one.model === other.model &&
  one.asked === other.asked &&
  one.moneyAsked === other.moneyAsked &&
  one.at === other.at &&
  // Two dexes may answer within one millisecond.
  one.equity === other.equity &&
  one.positions.length === other.positions.length &&
  one.positions.every((position, index) => position === other.positions[index]) &&
  one.spotRows === other.spotRows;

/** The history with the equity and positions of its own moment, where the snapshot has them. */
export function pairedHistory(
  history: AccountHistory | null,
  snapshot: AccountSnapshot | null,
): AccountHistory | null {
  if (!history || history.equityAtRead !== null || !snapshot || snapshot.asked === null) {
    return history;
  }
  if (!areTogether([history.asked, snapshot.asked])) return history;
  return {
    ...history,
    equityAtRead: snapshot.equity,
    positionsAtRead: snapshot.positions.map(({ coin, szi, positionValue }) => ({
      coin,
      szi,
      value: Math.sign(szi) * positionValue,
    })),
  };
}

export const areTogether = (times: readonly number[]): boolean =>
  times.length === 0 || Math.max(...times) - Math.min(...times) <= ACCOUNT_TICK_SPAN_MS;
