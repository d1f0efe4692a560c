export type VenueHoldReason = 'backoff' | 'softLine' | 'ceiling' | 'probe' | 'expired' | 'outage';

/**
 * A read that the app itself held back, so that the venue does not refuse the next order; with
 * "outage" because the venue cannot be reached.
 */
export class VenueHeldError extends Error {
  override name = 'VenueHeldError';

  constructor(
    readonly reason: VenueHoldReason,
    /** Milliseconds since the epoch from which a new try makes sense, when that is known. */
    readonly retryAt: number | null,
  ) {
    super(`venue read held: ${reason}`);
  }
}

/** Also true for a record of that name: an error may have lost its type on the way. */
export function isVenueHeldError(value: unknown): value is VenueHeldError {
  return (
    typeof value === 'object' &&
    value !== null &&
    'name' in value &&
    value.name === 'VenueHeldError'
  );
}

/** The venue itself asked for patience; the other holds are the app's own thrift. */
export function isVenueThrottleHold(value: unknown): boolean {
  return isVenueHeldError(value) && (value.reason === 'backoff' || value.reason === 'probe');
}
