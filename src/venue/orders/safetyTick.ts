import { ACCOUNT_EVENTS_SETTLE_MS } from '../connection/userEvents';

/** How often open orders are read whose changes the venue does not announce. */
export const OPEN_ORDERS_POLL_MS = 10_000;
/** Longest time between two reads, also when every change is announced. */
export const OPEN_ORDERS_SAFETY_POLL_MS = 60_000;

/** Of one dex. Times in epoch milliseconds. */
interface SafetyTickInputs {
  /** Since when every change has been announced; null while that is not sure. */
  liveSince: number | null;
  /** When the last good read was sent. */
  lastOkAt: number;
  /** When the user last changed an order there with this app. */
  ownChangeAt: number;
  /** Orders rested there at the last good read. */
  rowsRest: boolean;
  /** The venue announces what happens on this dex. */
  isAnnounced: boolean;
}

/** True when open orders may have changed without a word from the venue. */
export const openOrdersSafetyTickDue = (tick: SafetyTickInputs): boolean => {
  const isHeard =
    tick.isAnnounced &&
    tick.liveSince !== null &&
    tick.lastOkAt >= tick.liveSince + ACCOUNT_EVENTS_SETTLE_MS;
  return !isHeard && (tick.rowsRest || tick.lastOkAt <= tick.ownChangeAt);
};
