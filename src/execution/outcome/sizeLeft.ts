import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { parseHistoricalOrders } from '@/venue/history/historicalOrders';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { notEvidence, OrderUnverifiedError } from '../posting/venueErrors';

/** The venue's records may lag behind its answers. */
const LOOK_AGAIN_AFTER_MS = 700;

/** The order is known to be over: any other word, also a new one, tells of its end. */
const hasEnded = (status: unknown): boolean =>
  isText(status) && !['open', 'triggered'].includes(status);

export interface EndedOrder {
  user: string;
  oid: number;
  /** Null for one that was placed without. */
  cloid: string | null;
}

/**
 * What was left of an order when it was cancelled: the answer to a cancel does not tell. As the venue
 * writes it. Throws an `OrderUnverifiedError` when the venue does not tell it either.
 */
export async function readSizeLeft(
  order: EndedOrder,
  road: OrderRoad = orderRoad,
): Promise<string> {
  // The history tells of every order, for sixty times the allowance.
  const ways = order.cloid ? [askStatus, askHistory] : [askHistory];
  for (const ask of [...ways, ...ways]) {
    const left = await ask(order, road).catch(() => null);
    if (left !== null) return left;
    await road.wait(LOOK_AGAIN_AFTER_MS);
  }
  throw new OrderUnverifiedError();
}

async function askStatus({ user, oid, cloid }: EndedOrder, { ask }: OrderRoad): Promise<string> {
  const { answer } = await ask({ type: 'orderStatus', user, oid: cloid });
  const entry = isRecord(answer) && isRecord(answer.order) ? answer.order : {};
  const { status, order } = entry;
  const isTold =
    isRecord(order) && order.oid === oid && typeof order.sz === 'string' && hasEnded(status);
  return isTold ? (order.sz as string) : notEvidence('no end of this order');
}

async function askHistory({ user, oid }: EndedOrder, { ask }: OrderRoad): Promise<string> {
  const { answer } = await ask({ type: 'historicalOrders', user });
  const end = parseHistoricalOrders(answer).find(
    ({ order, status }) => order.oid === oid && hasEnded(status),
  );
  return end ? end.order.sz : notEvidence('no end of this order');
}
