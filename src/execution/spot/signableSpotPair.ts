import { errors } from '@/i18n/en/qel/errors';
import { SpotPairUnknownError, SpotUniverseMismatchError } from '@/venue/spot/spotUniverse';
import { resolveSpotPair } from '@/venue/userAccount';

/** The pair to sign for. A read that fails is told as such, and not in the words of the network. */
export const signableSpotPair: typeof resolveSpotPair = (index) =>
  resolveSpotPair(index).catch((error: unknown) => {
    if (error instanceof SpotPairUnknownError || error instanceof SpotUniverseMismatchError) {
      throw error;
    }
    throw new Error(errors.spotPairUnread, { cause: error });
  });
