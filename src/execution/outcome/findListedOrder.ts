import { isRecord } from '@/lib/record';
import { dexOf } from '@/lib/venueCoin';
import type { OrderRoad } from '../posting/orderRoad';
import { notEvidence } from '../posting/venueErrors';

type SentOrder = Record<string, unknown>;

/**
 * Looks for an order among the open ones of its dex, and among those that wait for them. They are taken as
 * the venue sends them: an order that rests must not pass for gone because a part of it is new to us.
 */
export async function findListedOrder(
  { user, coin }: { user: string; coin: string },
  isIt: (order: SentOrder) => boolean,
  { ask }: Pick<OrderRoad, 'ask'>,
): Promise<SentOrder | null> {
  const dex = dexOf(coin);
  const { answer } = await ask({ type: 'frontendOpenOrders', user, ...(dex && { dex }) });
  return Array.isArray(answer)
    ? findIn(answer, isIt)
    : notEvidence('unrecognized list of open orders — not evidence');
}

function findIn(orders: unknown, isIt: (order: SentOrder) => boolean): SentOrder | null {
  for (const order of Array.isArray(orders) ? orders.filter(isRecord) : []) {
    const found = isIt(order) ? order : findIn(order.children, isIt);
    if (found) return found;
  }
  return null;
}
