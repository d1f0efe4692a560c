/**
 * What the account had earned in its life at exactly one local midnight, as decimal texts. One of
 * the two may be null.
 */
export interface PnlDayBoundary {
  /** That midnight, in epoch milliseconds. */
  dayStartMs: number;
  perps: string | null;
  account: string | null;
}
