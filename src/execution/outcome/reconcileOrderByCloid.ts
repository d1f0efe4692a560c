import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { dexOf } from '@/lib/venueCoin';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { noteVenueClockSample } from '../posting/venueClock';
import { notEvidence, OrderUnverifiedError } from '../posting/venueErrors';
import type { VenueOrderResult } from './orderResult';
import { knownStatus, parseOrderStatusAnswer } from './orderStatus';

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
    const known = await inKnownWords(answer, user, road);
    const result = parseOrderStatusAnswer(known, cloid, triggerPrimary);
    if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
    return { result, observedAtMs };
  } catch {
    throw new OrderUnverifiedError();
  }
}

/**
 * The venue adds words for what becomes of an order. Under one that nobody here knows it is over,
 * unless the venue still lists it as open: no word may keep anybody from their next order.
 */
async function inKnownWords(answer: unknown, user: string, { ask }: OrderRoad): Promise<unknown> {
  const { status, order } = isRecord(answer) && isRecord(answer.order) ? answer.order : {};
  if (!isText(status) || knownStatus(status) || !isRecord(order) || !isText(order.coin)) {
    return answer;
  }
  const dex = dexOf(order.coin);
  const open = await ask({ type: 'frontendOpenOrders', user, ...(dex && { dex }) });
  if (!Array.isArray(open.answer)) return notEvidence('unrecognized list of open orders');
  const word = isListed(open.answer, order.oid) ? 'open' : 'canceled';
  return { status: 'order', order: { status: word, order } };
}

/** Also where nothing else of its row can be read. */
const isListed = (rows: unknown, oid: unknown): boolean =>
  Array.isArray(rows) &&
  rows.some((row) => isRecord(row) && (row.oid === oid || isListed(row.children, oid)));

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
