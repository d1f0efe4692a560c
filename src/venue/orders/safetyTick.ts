import { ACCOUNT_EVENTS_SETTLE_MS } from '../connection/userEvents';

/** How often it is asked whether open orders should be read without an event. */
export const OPEN_ORDERS_POLL_MS = 10_000;
/** Longest time between two reads, also when every change is announced. */
const OPEN_ORDERS_SAFETY_POLL_MS = 60_000;

/** Times in epoch milliseconds. */
interface SafetyTickInputs {
  now: number;
  /** Since when every change has been announced; null while that is not sure. */
  liveSince: number | null;
  /** When the last good read was sent; 0 for never. */
  lastOkAt: number;
  lastFailed: boolean;
  /** When the user last changed an order here. */
  ownChangeAt: number;
  /** When the app last came back to the front. */
  resumedAt: number;
  /** The caller wants every tick. */
  fast: boolean;
  /** At the last good read orders rested on a builder dex. */
  dexRowsRest: boolean;
  /** The venue has announced orders of a builder dex: until then it may not do so at all. */
  dexEventsSeen: boolean;
}

/** True when open orders may have changed without a word from the venue. */
export const openOrdersSafetyTickDue = (tick: SafetyTickInputs): boolean =>
  tick.fast ||
  tick.lastFailed ||
  tick.liveSince === null ||
  tick.lastOkAt < tick.liveSince + ACCOUNT_EVENTS_SETTLE_MS ||
  tick.lastOkAt <= tick.ownChangeAt ||
  tick.lastOkAt <= tick.resumedAt ||
  (tick.dexRowsRest && !tick.dexEventsSeen) ||
  tick.now - tick.lastOkAt >= OPEN_ORDERS_SAFETY_POLL_MS;
