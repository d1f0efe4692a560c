import { IntentSessionChangedError } from '../posting/venueErrors';

export const marginMovedSentence = (usdc: number): string =>
  `${usdc.toFixed(2)} USDC was moved to this market's account and stays there as margin.`;

/**
 * Has a failure tell of the margin that was moved before it. It changes the error itself: callers
 * go by its type, and by the signed nonce that it may carry.
 */
export function withMarginMoved<Failure>(error: Failure, usdc: number): Failure {
  const isToTell =
    usdc > 0 &&
    error instanceof Error &&
    !(error instanceof IntentSessionChangedError) &&
    marginMovedOf(error) === null;
  if (isToTell) {
    Object.assign(error, { marginMovedUsdc: usdc });
    error.message += ` ${marginMovedSentence(usdc)}`;
  }
  return error;
}

/** The USDC that a failed action had already moved onto a lane, or null. */
export function marginMovedOf(error: unknown): number | null {
  const usdc = error instanceof Error && 'marginMovedUsdc' in error ? error.marginMovedUsdc : null;
  return typeof usdc === 'number' && usdc > 0 ? usdc : null;
}
