import type { OptimisticSpotOrder } from '@/execution/order/ackPatches';
import { spotWireCoin } from '@/signing/markets/assetClass';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';

interface ListedOrders {
  rows: readonly SpotOpenOrder[];
  /** When the venue was asked for them, in epoch milliseconds; undefined before its first answer. */
  askedAt: number | undefined;
}

/** The venue's list with what was placed here since it was asked for. The newest come first. */
export const mergeSpotOpenOrders = (
  listed: ListedOrders,
  placed: readonly OptimisticSpotOrder[],
): SpotOpenOrder[] =>
  [...listed.rows, ...unlistedOrders(listed, placed).map(localRow)].sort(
    (one, other) => other.timestamp - one.timestamp || other.oid - one.oid,
  );

/** Orders that the venue accepted after that. An older one that is missing has ended. */
export const unlistedOrders = (
  { rows, askedAt = 0 }: ListedOrders,
  placed: readonly OptimisticSpotOrder[],
): OptimisticSpotOrder[] =>
  placed.filter(
    ({ oid, acceptedAt }) => acceptedAt >= askedAt && !rows.some((row) => row.oid === oid),
  );

const localRow = ({ acceptedAt, clientOrderId = '', ...order }: OptimisticSpotOrder) => ({
  ...order,
  clientOrderId,
  coin: spotWireCoin(order.pairIndex),
  remaining: order.size,
  timestamp: acceptedAt,
  orderType: 'Limit',
});
