import { dexOf, hlCoin } from '@/lib/venueCoin';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { readVenueOpenOrdersStrict } from '../exits/strictReads';
import { liveTriggers } from './bracketTriggers';

const STOPS_VENUE_READ_FAILED_MSG =
  "Couldn't read this market's stops from the venue just now — nothing was changed. Please try again in a moment.";

/** The user's open orders on the dex of a market. */
export const readOrdersBesideStops = (user: string, symbol: string): Promise<FrontendOpenOrder[]> =>
  readVenueOpenOrdersStrict(user, [dexOf(symbol) ?? ''], STOPS_VENUE_READ_FAILED_MSG);

/** The market's trigger orders as the venue holds them now, without those just cancelled here. */
export const readVenueCoinTriggers = async (
  user: string,
  symbol: string,
): Promise<TriggerOrderRow[]> =>
  liveTriggers(await readOrdersBesideStops(user, symbol), hlCoin(symbol));
