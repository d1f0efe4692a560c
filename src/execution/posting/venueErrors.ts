import {
  badResponseSentence,
  EARLIER_UNVERIFIED_SENTENCE,
  ORDER_UNVERIFIED_SENTENCE,
  SESSION_CHANGED_SENTENCE,
  surfaceBusySentence,
  VENUE_TIMEOUT_SENTENCE,
  type PartialFill,
} from '@/i18n/sentences';

/** The request left and no whole answer came back: it may have been carried out. */
export class VenueTimeoutError extends Error {
  override name = 'VenueTimeoutError';

  constructor(message = VENUE_TIMEOUT_SENTENCE, options?: ErrorOptions) {
    super(message, options);
  }
}

/** An answer that proves nothing: the request may have been carried out. */
export class VenueBadResponseError extends Error {
  override name = 'VenueBadResponseError';

  constructor(
    /** 0 when the fault is the shape of the body. */
    readonly httpStatus: number,
    why = `HTTP ${httpStatus}`,
  ) {
    super(badResponseSentence(why));
  }
}

/** Ends the reading of an answer that says nothing for certain. To callers it is a lost answer. */
export const notEvidence = (why: string): never => {
  throw new VenueBadResponseError(0, why);
};

/** The venue was asked about a lost order, and could not tell. */
export class OrderUnverifiedError extends Error {
  override name = 'OrderUnverifiedError';

  constructor(
    /** It stands in the way of the order that was asked for, and that one was never sent. */
    readonly isEarlier = false,
  ) {
    super(isEarlier ? EARLIER_UNVERIFIED_SENTENCE : ORDER_UNVERIFIED_SENTENCE);
  }
}

/** In the venue's own words. */
export class VenueOrderRejectedError extends Error {
  override name = 'VenueOrderRejectedError';
  readonly partial?: PartialFill;

  constructor(
    message: string,
    readonly venueStatus?: string,
    partial?: PartialFill,
  ) {
    super(message);
    if (partial) this.partial = partial;
  }
}

/** Thrown only while nothing has been posted. */
export class IntentSessionChangedError extends Error {
  override name = 'IntentSessionChangedError';

  constructor(message = SESSION_CHANGED_SENTENCE) {
    super(message);
  }
}

export class CorruptIntentRecordError extends Error {
  override name = 'CorruptIntentRecordError';

  constructor(kind: 'order' | 'withdrawal' | 'margin adjustment') {
    super(
      `An unfinished ${kind} record on this device could not be read — refusing to start a new ${kind} over it.`,
    );
  }
}

export class IntentSurfaceBusyError extends Error {
  override name = 'IntentSurfaceBusyError';

  constructor(what = 'request') {
    super(surfaceBusySentence(what));
  }
}

/** True when a signed request may have reached the venue: ask there, never send it again blind. */
export const isVenueResponseLoss = (error: unknown): boolean =>
  error instanceof VenueTimeoutError || error instanceof VenueBadResponseError;

/** An order that failed so may have been carried out all the same. */
export const isOrderInDoubt = (error: unknown): boolean =>
  (error instanceof OrderUnverifiedError && !error.isEarlier) || isVenueResponseLoss(error);

/** Tells later which signed request it was that failed. */
export function withSignedNonce<Failure>(error: Failure, nonce: number): Failure {
  return error instanceof Error ? Object.assign(error, { signedNonce: nonce }) : error;
}

export function signedNonceOf(error: unknown): number | null {
  const nonce = error instanceof Error && 'signedNonce' in error ? error.signedNonce : null;
  return typeof nonce === 'number' && Number.isFinite(nonce) && nonce > 0 ? nonce : null;
}
