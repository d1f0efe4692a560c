import { errors } from '@/i18n/en/qel/errors';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { readVenueOpenOrdersStrict } from '../exits/strictReads';
import { liveTriggers } from './bracketTriggers';

/** The user's open orders on the dex of a market. */
export const readOrdersBesideStops = (user: string, symbol: string): Promise<FrontendOpenOrder[]> =>
  readVenueOpenOrdersStrict(user, [dexOf(symbol) ?? ''], errors.stopsUnread);

/** The market's trigger orders as the venue holds them now, without those just cancelled here. */
export const readVenueCoinTriggers = async (
  user: string,
  symbol: string,
): Promise<TriggerOrderRow[]> =>
  liveTriggers(await readOrdersBesideStops(user, symbol), hlCoin(symbol));
