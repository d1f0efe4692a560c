import { resolveSpotPair } from '@/venue/userAccount';
import { SPOT_ORDER_TICKET_SURFACE, withExclusiveIntentSurface } from '../intentSurface';
import { hydratePendingIntents } from '../intents/pendingIntents';
import { resolvePendingIntent, type ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import { finishResolvedOrderIntent } from '../order/finishResolvedIntent';
import { assertSignedIn, type OrderOwner } from '../order/orderOwner';
import { makeSpotOrderResigner } from '../order/resigners';
import { orderRoad, type OrderRoad } from '../orderRoad';
import type { VenueOrderResult } from '../outcome/orderResult';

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
  withExclusiveIntentSurface(SPOT_ORDER_TICKET_SURFACE, 'spot order', async () => {
    await hydratePendingIntents(owner.wallet, road.store);
    assertSignedIn(owner);
    const resolved = await resolveSpotTicketIntent(owner, road);
    if (!resolved) return null;
    if (owner.isSignedIn()) finishResolvedOrderIntent(resolved, owner.generation);
    return resolved.result;
  });
