import { isFetchDeadlineError } from '@/core/timers/deadlines';
import { errors } from '@/i18n/en/qel/errors';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { fetchVenuePositionMeta, readOpenOrdersNow } from '@/venue/userAccount';

/*
 * What the user holds on several dexes, in the order of the dexes. All are asked at once. One that
 * fails voids the whole: half a list would close or cancel half of what was asked for.
 */

export const CLOSE_ALL_VENUE_READ_FAILED_MSG = errors.positionsUnread;
export const CANCEL_ALL_VENUE_READ_FAILED_MSG = errors.openOrdersUnread;

export const readVenuePositionsStrict = (
  user: string,
  lanes: readonly string[],
): Promise<VenuePositionMeta[]> =>
  readStrictly(
    lanes,
    (lane) => fetchVenuePositionMeta(user, lane),
    CLOSE_ALL_VENUE_READ_FAILED_MSG,
  );

export const readVenueOpenOrdersStrict = (
  user: string,
  lanes: readonly string[],
  failure: string = CANCEL_ALL_VENUE_READ_FAILED_MSG,
): Promise<FrontendOpenOrder[]> =>
  readStrictly(lanes, (lane) => readOpenOrdersNow(user, lane), failure);

/**
 * When a venue under load fails one read in ten, hardly anybody with many dexes would get out at one
 * tap. One that does not answer at all has kept the user waiting long enough.
 */
async function withNewTries<T>(read: () => Promise<T>, tries = 3): Promise<T> {
  try {
    return await read();
  } catch (error) {
    if (tries === 1 || isFetchDeadlineError(error)) throw error;
    return withNewTries(read, tries - 1);
  }
}

async function readStrictly<Row>(
  lanes: readonly string[],
  read: (lane: string) => Promise<Row[]>,
  failure: string,
): Promise<Row[]> {
  try {
    return (await Promise.all(lanes.map((lane) => withNewTries(() => read(lane))))).flat();
  } catch (cause) {
    throw new Error(failure, { cause });
  }
}
