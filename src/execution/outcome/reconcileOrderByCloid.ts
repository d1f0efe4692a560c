import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { noteVenueClockSample } from '../posting/venueClock';
import { OrderUnverifiedError } from '../posting/venueErrors';
import type { VenueOrderResult } from './orderResult';
import { parseOrderStatusAnswer } from './orderStatus';

const REJECTION_REPOLL_ATTEMPTS = 3;
const REJECTION_REPOLL_DELAY_MS = 1500;

export interface OrderQuestion {
  user: string;
  cloid: string;
  /** It was sent as a conditional order. */
  triggerPrimary: boolean;
}

export interface OrderSighting {
  /** Null: the venue has no order with this id. */
  result: VenueOrderResult | null;
  /** When the venue looked, by its own clock and at the earliest; null when unknown. */
  observedAtMs: number | null;
}

/** Asks the venue once. Any failure leaves the order unverified. */
export async function reconcileOrderByCloid(
  { user, cloid, triggerPrimary }: OrderQuestion,
  road: OrderRoad = orderRoad,
): Promise<OrderSighting> {
  try {
    const { answer, clockSample, observedAtMs } = await road.ask({
      type: 'orderStatus',
      user,
      oid: cloid,
    });
    const result = parseOrderStatusAnswer(answer, cloid, triggerPrimary);
    if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
    return { result, observedAtMs };
  } catch {
    throw new OrderUnverifiedError();
  }
}

/** Asks again for some seconds while the venue does not know the order: its records may lag behind. */
export async function reconcileUntilKnown(
  question: OrderQuestion,
  road: OrderRoad = orderRoad,
): Promise<OrderSighting> {
  let sighting = await reconcileOrderByCloid(question, road);
  for (let again = 0; !sighting.result && again < REJECTION_REPOLL_ATTEMPTS; again++) {
    await road.wait(REJECTION_REPOLL_DELAY_MS);
    sighting = await reconcileOrderByCloid(question, road);
  }
  return sighting;
}
