import { OrderUnverifiedError } from '@/execution/posting/venueErrors';
import { UserError } from '@/i18n/userError';

/** What became of an order for coins shows among the holdings: whoever looks for a position buys again. */
export const spotFailure = (error: unknown): unknown =>
  error instanceof OrderUnverifiedError
    ? new UserError(error.isEarlier ? 'earlierSpotUnverified' : 'spotUnverified', error.message)
    : error;
