import type { BasicOrderRow, TriggerOrderRow } from './openOrderRows';

/** The user's resting orders on the main dex and on builder dexes, the main one first. */
export interface VenueOpenOrders {
  /** False: the rest says nothing yet. */
  answered: boolean;
  /** A later read failed: these are the last good rows. */
  stale: boolean;
  triggers: readonly TriggerOrderRow[];
  basicRows: readonly BasicOrderRow[];
  /** Sizes of the basic rows, by order id. */
  basicFilledSz: ReadonlyMap<number, number>;
  basicOrigSz: ReadonlyMap<number, number>;
  /** When the read of these rows was sent, in epoch milliseconds; 0 before the first. */
  answeredAt: number;
  /** Reads again now. */
  refetch(): void;
}

export const EMPTY_VENUE_OPEN_ORDERS: VenueOpenOrders = {
  answered: false,
  stale: false,
  triggers: [],
  basicRows: [],
  basicFilledSz: new Map(),
  basicOrigSz: new Map(),
  answeredAt: 0,
  refetch() {},
};
