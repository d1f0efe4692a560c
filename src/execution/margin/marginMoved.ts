import { marginMovedOf } from '@/i18n/userError';
import { IntentSessionChangedError } from '../posting/venueErrors';

/**
 * Has a failure tell of the margin that was moved before it: `userMessage` adds the sentence. It
 * changes the error itself: callers go by its type, and by the signed nonce that it may carry.
 */
export function withMarginMoved<Failure>(error: Failure, usdc: number): Failure {
  const isToTell =
    usdc > 0 &&
    error instanceof Error &&
    !(error instanceof IntentSessionChangedError) &&
    marginMovedOf(error) === null;
  return isToTell ? Object.assign(error, { marginMovedUsdc: usdc }) : error;
}
