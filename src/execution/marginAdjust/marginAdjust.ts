import { errors } from '@/i18n/en/qel/errors';
import { ORDER_EXPIRES_AFTER_MS } from '../posting/nonce';

export const MARGIN_EXPIRES_AFTER_MS = ORDER_EXPIRES_AFTER_MS;
/** The venue takes no nonce that is older than this by its own clock. */
export const MARGIN_NONCE_PROVABLY_DEAD_MS = 172_860_000;

/**
 * A change of isolated margin of which the device does not know whether it applied. No id tells it
 * from others at the venue, so it is never sent again: the next change waits until it is dead.
 */
export interface DurableMarginAdjust {
  /** `marginIntentSurface` of the symbol. */
  surface: string;
  user: string;
  symbol: string;
  coin: string;
  /** Absent in records of old versions. */
  asset?: number;
  /** Positive: added. */
  amountUsd: number;
  nonce: number;
  /** Device time of writing. */
  at: number;
  /** From then on the venue refuses it; absent in records of old versions. */
  expiresAfter?: number;
}

/** One of this run of the app. */
export interface PendingMarginAdjust extends DurableMarginAdjust {
  /** The clock that never jumps, right before the signature. */
  atMono?: number;
}

export class MarginAdjustExpiredError extends Error {
  override name = 'MarginAdjustExpired';

  constructor(
    /** The venue's records prove that nothing was applied. */
    readonly neverExecuted: boolean,
  ) {
    super(neverExecuted ? errors.marginChangeExpired : errors.marginChangeExpiredUnclear);
  }
}

export class MarginAdjustUnverifiedError extends Error {
  override name = 'MarginAdjustUnverified';

  constructor(why: string = errors.marginChangeUnverified) {
    super(why);
  }
}
