import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { noteVenueClockSample } from '../posting/venueClock';
import { OrderUnverifiedError } from '../posting/venueErrors';
import { findListedOrder } from './findListedOrder';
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

/** Asks the venue what became of an order. Any failure leaves it unverified. */
export async function reconcileOrderByCloid(
  question: OrderQuestion,
  road: OrderRoad = orderRoad,
): Promise<OrderSighting> {
  try {
    return await look(question, road);
  } catch {
    throw new OrderUnverifiedError();
  }
}

async function look(
  question: OrderQuestion,
  road: OrderRoad,
  isSecond = false,
): Promise<OrderSighting> {
  const { user, cloid, triggerPrimary } = question;
  const { answer, clockSample, observedAtMs } = await road.ask({
    type: 'orderStatus',
    user,
    oid: cloid,
  });
  const order = orderUnderNewWord(answer);
  const word = order && (await knownWordFor(order, user, road));
  if (order && !word && !isSecond) {
    // It may be on its way into the book, or just have been filled.
    await road.wait(REJECTION_REPOLL_DELAY_MS);
    return look(question, road, true);
  }
  const said = order ? { status: 'order', order: { status: word ?? 'canceled', order } } : answer;
  const result = parseOrderStatusAnswer(said, cloid, triggerPrimary);
  if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
  return { result, observedAtMs };
}

/*
 * The venue adds words for what becomes of an order. Under one that nobody here knows it is over, unless
 * the venue still lists it as open: no word may keep anybody from their next order.
 */

type NamedOrder = Record<string, unknown> & { coin: string };

function orderUnderNewWord(answer: unknown): NamedOrder | null {
  const { status, order } = isRecord(answer) && isRecord(answer.order) ? answer.order : {};
  const isNew = isText(status) && !knownStatus(status);
  return isNew && isRecord(order) && isText(order.coin) ? (order as NamedOrder) : null;
}

/** Null when it is neither filled nor open. */
async function knownWordFor(order: NamedOrder, user: string, road: OrderRoad) {
  const { coin, oid, sz, origSz } = order;
  if (isText(sz) && Number(sz) === 0 && Number(origSz) > 0) return 'filled';
  const listed = await findListedOrder({ user, coin }, (one) => one.oid === oid, road);
  return listed && 'open';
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
