import type { OrderParams } from '@/signing/actions/orderParams';
import type { VenueAction } from '@/signing/actions/venueAction';
import { secureOrderRecord, type PendingOrderRecord } from '../booking/orderRecord';
import { clearDurableOrderIntent, persistDurableOrderIntent } from '../intents/intentRecords';
import type { DurableOrderIntent } from '../intents/orderIntent';
import { setPendingIntent } from '../intents/pendingIntents';
import { expectedOrderLegs } from '../outcome/orderAnswer';
import type { VenueOrderResult } from '../outcome/orderResult';
import { submitOrderReconciled } from '../outcome/submitOrderReconciled';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { isVenueResponseLoss, OrderUnverifiedError } from '../posting/venueErrors';
import type { AgentSession } from '../session/agentSession';
import { assertSignedIn, isSameSession, type OrderOwner } from '../session/orderOwner';
import { markPosting, type PostingMark } from './ackPatches';
import { signOrder } from './signOrder';

export interface OrderToPlace {
  /** Held by the caller, with nothing left open on it. */
  surface: string;
  cloid: string;
  /** Complete: as they are signed, stored and booked. */
  params: OrderParams;
  action: VenueAction;
  /** In the words of a failure: "then retry the order". */
  what: 'order' | 'close';
}

export interface PlacedOrder {
  result: VenueOrderResult;
  /** To be posted to the backend, when there is something to book and its owner is still signed in. */
  record: PendingOrderRecord | null;
  /** Of a perpetual order, for `showAcknowledgedOrder`. */
  posted?: PostingMark;
}

export interface PlaceOptions {
  road?: OrderRoad;
  /** Told as soon as each step is done. */
  onStep?: (step: OrderStep) => void;
}

export type OrderStep = 'sign' | 'persist' | 'venue';

/**
 * The one way of a single order to the venue: signed, written down on the device, posted, and asked
 * about where its answer is lost. When this ends with a result, nothing of it is open any more.
 * An order that stays open keeps its record; `resolvePendingIntent` has to settle it before the next.
 */
export async function placeSignedOrder(
  order: OrderToPlace,
  session: AgentSession,
  { road = orderRoad, onStep = () => {} }: PlaceOptions = {},
): Promise<PlacedOrder> {
  return submitWithAgent(
    {
      what: order.what,
      submit: () => attempt(order, session.owner, road, onStep),
      refusalOf: ({ result }) => (result.status === 'error' ? result.message : null),
    },
    session,
  );
}

async function attempt(
  { surface, cloid, params, action }: OrderToPlace,
  owner: OrderOwner,
  road: OrderRoad,
  onStep: (step: OrderStep) => void,
): Promise<PlacedOrder> {
  const signed = await signOrder(action, road);
  onStep('sign');
  const intent: DurableOrderIntent = {
    surface,
    user: owner.wallet,
    cloid,
    params,
    at: road.now(),
    signed,
    expiresAt: signed.expiresAfter,
    legs: expectedOrderLegs(action) ?? 1,
  };
  await persistDurableOrderIntent(intent, () => assertSignedIn(owner), road.store);
  onStep('persist');
  const posted = 'symbol' in params ? markPosting(params.symbol) : undefined;
  let result: VenueOrderResult;
  try {
    result = await submitOrderReconciled(signed, intent, owner.isSignedIn, road);
    onStep('venue');
  } catch (error) {
    if (isSameSession(owner)) {
      const mayBeLive = error instanceof OrderUnverifiedError || isVenueResponseLoss(error);
      if (mayBeLive) setPendingIntent(intent);
      else await clearDurableOrderIntent(intent, road.store);
    }
    throw error;
  }

  // From here on the record may belong to somebody who comes back later: it is theirs to settle.
  if (!isSameSession(owner)) return { result, record: null };
  const record = await secureOrderRecord(intent, result, road.store);
  if (!isSameSession(owner)) return { result, record: null };
  await clearDurableOrderIntent(intent, road.store);
  return { result, record, posted };
}
