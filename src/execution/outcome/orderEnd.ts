import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { parseHistoricalOrders } from '@/venue/history/historicalOrders';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { notEvidence, OrderUnverifiedError } from '../posting/venueErrors';

/** The venue's records may lag behind its answers. */
const LOOK_AGAIN_AFTER_MS = 700;

/** Of an order that is known to be over, any word but these tells the end, also a new one. */
const hasEnded = (status: unknown): boolean =>
  isText(status) && !['open', 'triggered'].includes(status);

export interface EndedOrder {
  user: string;
  oid: number;
  /** Null for one that was placed without. */
  cloid: string | null;
}

export interface OrderEnd {
  /** The venue's word for it. */
  status: string;
  /** What was left of the order, as the venue writes it. */
  left: string;
  /** By the venue's clock. Null where only the history would tell it. */
  at: number | null;
}

/**
 * How an order has ended: the answer to a cancel does not tell what was left of it. Throws an
 * `OrderUnverifiedError` when the venue does not tell it otherwise either.
 */
export async function readOrderEnd(
  order: EndedOrder,
  road: OrderRoad = orderRoad,
): Promise<OrderEnd> {
  // The history tells of every order, for sixty times the allowance.
  const ways = order.cloid ? [askStatus, askHistory] : [askHistory];
  for (const ask of [...ways, ...ways]) {
    const end = await ask(order, road).catch(() => null);
    if (end) return end;
    await road.wait(LOOK_AGAIN_AFTER_MS);
  }
  throw new OrderUnverifiedError();
}

async function askStatus({ user, oid, cloid }: EndedOrder, { ask }: OrderRoad): Promise<OrderEnd> {
  const { answer } = await ask({ type: 'orderStatus', user, oid: cloid });
  const entry = isRecord(answer) && isRecord(answer.order) ? answer.order : {};
  const { status, order, statusTimestamp: at } = entry;
  const isTold =
    isRecord(order) && order.oid === oid && typeof order.sz === 'string' && hasEnded(status);
  return isTold
    ? {
        status: String(status),
        left: order.sz as string,
        at: isPositiveInteger(at) ? at : null,
      }
    : notEvidence('no end of this order');
}

async function askHistory({ user, oid }: EndedOrder, { ask }: OrderRoad): Promise<OrderEnd> {
  const { answer } = await ask({ type: 'historicalOrders', user });
  const end = parseHistoricalOrders(answer).find(
    ({ order, status }) => order.oid === oid && hasEnded(status),
  );
  return end
    ? { status: end.status, left: end.order.sz, at: end.statusTimestamp }
    : notEvidence('no end of this order');
}
