import { perpParamsOf } from '@/signing/actions/orderParams';
import type { OrderRoad } from '../posting/orderRoad';
import { OrderUnverifiedError } from '../posting/venueErrors';
import { findListedOrder } from './findListedOrder';
import type { FiredOrder, RestingOrder } from './orderResult';

/**
 * Looks for a conditional order among the open ones, where the venue lists it before it can tell
 * its status. Null when it is not there; throws when that cannot be read.
 */
export async function armedTriggerRowByCloid(
  { user, cloid, params }: { user: string; cloid: string; params: unknown },
  road: Pick<OrderRoad, 'ask'>,
): Promise<RestingOrder | FiredOrder | null> {
  const coin = perpParamsOf(params)?.symbol;
  if (!coin) throw new OrderUnverifiedError();
  const isIt = (order: { cloid?: unknown }) =>
    String(order.cloid).toLowerCase() === cloid.toLowerCase();
  const found = await findListedOrder({ user, coin }, isIt, road).catch(() => {
    throw new OrderUnverifiedError();
  });
  if (!found) return null;
  const { oid, isTrigger } = found;
  if (typeof oid !== 'number') throw new OrderUnverifiedError();
  return isTrigger === false
    ? { status: 'fired', oid, child: { state: 'resting' } }
    : { status: 'resting', oid, armed: true };
}
