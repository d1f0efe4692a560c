import type { BasicOrderRow, TriggerOrderRow } from './openOrderRows';

/** The user's resting orders on the main dex and on builder dexes, the main one first. */
export interface VenueOpenOrders {
  /** False: a dex has not answered yet, and may hold orders that are not listed. */
  answered: boolean;
  /** The venue has left the last read of a dex unanswered: these are its last good rows, or none. */
  stale: boolean;
  triggers: readonly TriggerOrderRow[];
  basicRows: readonly BasicOrderRow[];
  /** Sizes of the basic rows, by order id. */
  basicFilledSz: ReadonlyMap<number, number>;
  basicOrigSz: ReadonlyMap<number, number>;
  /** By dex: when the read of its rows was sent, in epoch milliseconds. Missing: no answer yet. */
  answeredAt: ReadonlyMap<string, number>;
  /** Reads these dexes again now, or all. */
  refetch(dexes?: readonly string[]): void;
}

export const EMPTY_VENUE_OPEN_ORDERS: VenueOpenOrders = {
  answered: false,
  stale: false,
  triggers: [],
  basicRows: [],
  basicFilledSz: new Map(),
  basicOrigSz: new Map(),
  answeredAt: new Map(),
  refetch() {},
};
