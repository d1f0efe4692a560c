import { isBuilderFeeRefusal } from '@/i18n/venueReasons';
import { generateCloid } from '@/signing/actions/clientOrderId';
import type { OrderParams } from '@/signing/actions/orderParams';
import type { VenueAction } from '@/signing/actions/venueAction';
import { secureOrderRecord, type PendingOrderRecord } from '../booking/orderRecord';
import { clearDurableOrderIntent, persistDurableOrderIntent } from '../intents/intentRecords';
import type { DurableOrderIntent } from '../intents/orderIntent';
import { endIntent, setPendingIntent } from '../intents/pendingIntents';
import { expectedOrderLegs } from '../outcome/orderAnswer';
import type { VenueOrderResult } from '../outcome/orderResult';
import { submitOrderReconciled } from '../outcome/submitOrderReconciled';
import { submitWithAgent } from '../permission/submitWithAgent';
import { assertNetwork } from '../posting/assertNetwork';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { isOrderInDoubt } from '../posting/venueErrors';
import type { AgentSession } from '../session/agentSession';
import { assertSignedIn, isSameSession, still, type OrderOwner } from '../session/orderOwner';
import { markPosting, type PostingMark } from './ackPatches';
import { noteRefusedOrder } from './ownOrderAcks';
import { signOrder } from './signOrder';

type NamedOrder = OrderParams & { clientOrderId: string };

export interface OrderToPlace<Params extends NamedOrder> {
  /** Held by the caller, with nothing left open on it. */
  surface: string;
  /** Complete: as they are signed, stored and booked. */
  params: Params;
  actionOf: (params: Params) => VenueAction;
  /** In the words of a failure: "then retry the order". */
  what: 'order' | 'close';
  /** It goes out also where the device cannot write it down. */
  isRecordOptional?: boolean;
}

export interface PlacedOrder<Params extends NamedOrder> {
  /** As it was sent last. */
  order: Params;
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
export async function placeSignedOrder<Params extends NamedOrder>(
  order: OrderToPlace<Params>,
  session: AgentSession,
  { road = orderRoad, onStep = () => {} }: PlaceOptions = {},
): Promise<PlacedOrder<Params>> {
  const { params, what } = order;
  const place = (terms: Params) =>
    attempt({ ...order, params: terms }, session.owner, road, onStep);
  const refusalOf = ({ result }: PlacedOrder<Params>) =>
    result.status === 'error' ? result.message : null;
  return submitWithAgent(
    {
      what,
      submit: () => place(params),
      refusalOf,
      withoutBuilder(placed) {
        if (!getsOut(params) || !isBuilderFeeRefusal(refusalOf(placed) ?? '')) return null;
        return () => place({ ...params, builder: undefined, clientOrderId: generateCloid() });
      },
    },
    session,
  );
}

/** Nobody has to keep a position or a coin because of a fee. */
const getsOut = (params: OrderParams): boolean =>
  'reduceOnly' in params ? params.reduceOnly : params.side === 'sell';

async function attempt<Params extends NamedOrder>(
  { surface, params, actionOf, isRecordOptional }: OrderToPlace<Params>,
  owner: OrderOwner,
  road: OrderRoad,
  onStep: (step: OrderStep) => void,
): Promise<PlacedOrder<Params>> {
  const action = actionOf(params);
  // A doubtful word of the device must keep nobody in a position or a coin.
  if (!getsOut(params)) await still(owner, assertNetwork(owner.wallet, road));
  const signed = await signOrder(action, road);
  onStep('sign');
  const intent: DurableOrderIntent = {
    surface,
    user: owner.wallet,
    cloid: params.clientOrderId,
    params,
    at: road.now(),
    signed,
    expiresAt: signed.expiresAfter,
    legs: expectedOrderLegs(action) ?? 1,
  };
  await persistDurableOrderIntent(intent, () => assertSignedIn(owner), road.store).catch(
    (error: unknown) => {
      assertSignedIn(owner);
      if (!isRecordOptional) throw error;
    },
  );
  onStep('persist');
  const posted = 'symbol' in params ? markPosting(params.symbol) : undefined;
  let result: VenueOrderResult;
  try {
    result = await submitOrderReconciled(signed, intent, owner.isSignedIn, road);
    onStep('venue');
  } catch (error) {
    if (!isOrderInDoubt(error)) await endIntent(intent, road.store);
    else if (isSameSession(owner)) setPendingIntent(intent);
    throw error;
  }

  const ended = { order: params, result, posted };
  // Nothing of it was carried out, and no later look at the record may have it sent again.
  const isOver = result.status === 'error' && !result.partial;
  if (isOver) {
    noteRefusedOrder(params);
    await endIntent(intent, road.store);
  }
  // What was carried out is for its user to be told, should they come back later.
  if (!isSameSession(owner)) return { ...ended, record: null };
  const record = await secureOrderRecord(intent, result, road.store);
  if (!isSameSession(owner)) return { ...ended, record: null };
  if (!isOver) await clearDurableOrderIntent(intent, road.store);
  return { ...ended, record };
}
