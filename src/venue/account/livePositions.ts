import { createStore } from 'zustand/vanilla';
import type { Live } from '../live';
import type { Reading, Trouble } from '../reads/keptRead';
import type { LaneFeed } from '../reads/laneFeed';
import type { DexState } from './dexAccounts';
import type { VenuePositionMeta } from './positions';

/** The read behind the positions of one dex. Times are epoch milliseconds. */
export interface PositionsRead {
  /** When it was sent. */
  readStartedAt: number;
  /** When it was answered. */
  updatedAt: number;
  /** A later read brought nothing: these are the last good figures. */
  isOld: boolean;
}

export interface VenuePositions {
  byCoin: ReadonlyMap<string, VenuePositionMeta>;
  /** By dex, "" being the main one. Of a dex that is missing here nothing is known. */
  reads: ReadonlyMap<string, PositionsRead>;
  /** "off" without a user; "ready" once every dex has answered; "error": one has not, and fails. */
  state: 'off' | 'loading' | 'ready' | 'error';
  /** The venue has left the last read of a dex unanswered, whatever an earlier one has brought. */
  isLatestFailed: boolean;
}

export interface LivePositions extends Live<VenuePositions> {
  /** Reads these dexes again, or all. */
  refetch(dexes?: readonly string[]): void;
}

const NO_POSITIONS: VenuePositions = {
  byCoin: new Map(),
  reads: new Map(),
  state: 'off',
  isLatestFailed: false,
};

/** The user's positions on the main dex and these; without a user none. */
export function createLivePositions(
  feed: LaneFeed<DexState>,
  user: string | null,
  dexes: readonly string[],
): LivePositions {
  const lanes = ['', ...dexes.filter(Boolean)];
  const look = () =>
    user ? positionsOf(lanes.map((dex) => [dex, feed.peek(user, dex)] as const)) : NO_POSITIONS;
  const state = createStore(look);
  return {
    state,
    start() {
      if (!user) return () => {};
      const end = feed.follow(user, lanes, () => state.setState(look(), true));
      state.setState(look(), true);
      return end;
    },
    refetch(some = lanes) {
      if (user) feed.ask(user, some);
    },
  };
}

function positionsOf(readings: readonly (readonly [string, Reading<DexState>])[]): VenuePositions {
  const answered = readings.flatMap(([dex, { answer, asked, at, trouble }]) =>
    answer ? [{ dex, answer, asked, at, isOld: trouble !== null }] : [],
  );
  const isWhole = answered.length === readings.length;
  const hasFailed = readings.some(([, { answer, trouble }]) => !answer && isFailure(trouble));
  return {
    byCoin: new Map(
      answered.flatMap(({ answer }) => answer.positions.map((row) => [row.coin, row] as const)),
    ),
    reads: new Map(
      answered.map(({ dex, asked, at, isOld }) => [
        dex,
        { readStartedAt: asked, updatedAt: at, isOld },
      ]),
    ),
    state: isWhole ? 'ready' : hasFailed ? 'error' : 'loading',
    isLatestFailed: readings.some(([, { trouble }]) => isFailure(trouble)),
  };
}

/** A read that the app itself held back is still to come. */
const isFailure = (trouble: Trouble | null) => trouble !== null && !trouble.isHeld;
