import type { TwapState } from '@/venue/history/twap';
import type { BasicOrderRow } from '@/venue/orders/openOrderRows';
import type { ShownOrders } from '../list/orderRounds';

interface GoingOn extends Pick<ShownOrders, 'listed' | 'venueOnly' | 'conditional'> {
  twaps: readonly Pick<TwapState, 'reduceOnly'>[];
}

/**
 * Whether something goes on that may open a position after all were closed.
 * @param venueRows resting orders as the venue lists them
 */
export function canOpenMore(
  { listed, venueOnly, conditional, twaps }: GoingOn,
  venueRows: readonly Pick<BasicOrderRow, 'oid' | 'reduceOnly'>[],
): boolean {
  // The backend does not say of its orders whether they only reduce.
  const reducing = new Set(venueRows.flatMap(({ oid, reduceOnly }) => (reduceOnly ? oid : [])));
  return (
    listed.some(({ venueOrderId }) => !reducing.has(Number(venueOrderId))) ||
    conditional.some(({ reduceOnly, isPositionTpsl }) => !reduceOnly && !isPositionTpsl) ||
    [...venueOnly, ...twaps].some(({ reduceOnly }) => !reduceOnly)
  );
}
