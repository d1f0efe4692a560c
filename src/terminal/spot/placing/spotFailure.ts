import { partialFillError } from '@/execution/order/priorIntentError';
import { OrderUnverifiedError, VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import { UserError } from '@/i18n/userError';

/** What became of an order for coins shows among the holdings: whoever looks for a position buys again. */
export function spotFailure(error: unknown): unknown {
  if (error instanceof OrderUnverifiedError) {
    return new UserError(
      error.isEarlier ? 'earlierSpotUnverified' : 'spotUnverified',
      error.message,
    );
  }
  if (error instanceof VenueOrderRejectedError && error.partial) {
    return partialFillError('Spot', error.message, error.partial);
  }
  return error;
}
