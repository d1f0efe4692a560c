import { dexOf } from '@/lib/venueCoin';
import { perpParamsOf } from '@/signing/actions/orderParams';
import { parseFrontendOpenOrders, type FrontendOpenOrder } from '@/venue/orders/openOrders';
import type { OrderRoad } from '../posting/orderRoad';
import { OrderUnverifiedError } from '../posting/venueErrors';
import type { FiredOrder, RestingOrder } from './orderResult';

/**
 * Looks for a conditional order among the open ones, where the venue lists it before it can tell
 * its status. Null when it is not there; throws when that cannot be read.
 */
export async function armedTriggerRowByCloid(
  { user, cloid, params }: { user: string; cloid: string; params: unknown },
  { ask }: Pick<OrderRoad, 'ask'>,
): Promise<RestingOrder | FiredOrder | null> {
  const symbol = perpParamsOf(params)?.symbol;
  if (!symbol) throw new OrderUnverifiedError();
  const dex = dexOf(symbol);
  try {
    const { answer } = await ask({ type: 'frontendOpenOrders', user, ...(dex && { dex }) });
    return armedTriggerRowInOpenOrders(parseFrontendOpenOrders(answer, dex ?? ''), cloid);
  } catch {
    throw new OrderUnverifiedError();
  }
}

function armedTriggerRowInOpenOrders(
  rows: readonly FrontendOpenOrder[],
  cloid: string,
): RestingOrder | FiredOrder | null {
  for (const row of rows) {
    if (row.cloid?.toLowerCase() === cloid.toLowerCase()) {
      return row.isTrigger
        ? { status: 'resting', oid: row.oid, armed: true }
        : { status: 'fired', oid: row.oid, child: { state: 'resting' } };
    }
    const below = armedTriggerRowInOpenOrders(row.children ?? [], cloid);
    if (below) return below;
  }
  return null;
}
