import { resolveSpotPair } from '@/venue/userAccount';
import { SPOT_ORDER_TICKET_SURFACE, withExclusiveIntentSurface } from '../intents/intentSurface';
import { resolvePendingIntent, type ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import { recheckIntent } from '../order/earlierIntent';
import { makeSpotOrderResigner } from '../order/resigners';
import type { VenueOrderResult } from '../outcome/orderResult';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import type { OrderOwner } from '../session/orderOwner';

/** Settles the order that is open on the spot ticket. The caller holds the ticket. */
export const resolveSpotTicketIntent = (
  owner: OrderOwner,
  road: OrderRoad,
): Promise<ResolvedOrderIntent | null> =>
  resolvePendingIntent(SPOT_ORDER_TICKET_SURFACE, {
    resign: makeSpotOrderResigner(owner, resolveSpotPair, road),
    road,
  });

/** For the user who asks what became of the open order. Null when there was nothing to settle. */
export const recheckSpotTicketIntent = (
  owner: OrderOwner,
  road: OrderRoad = orderRoad,
): Promise<VenueOrderResult | null> =>
  withExclusiveIntentSurface(owner, SPOT_ORDER_TICKET_SURFACE, 'spot order', () =>
    recheckIntent(owner, () => resolveSpotTicketIntent(owner, road), road),
  );
