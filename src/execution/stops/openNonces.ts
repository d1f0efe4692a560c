import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { reconcileOrderByCloid } from '../outcome/reconcileOrderByCloid';
import type { OrderRoad } from '../posting/orderRoad';

/*
 * Stops have no expiry: a request whose answer was lost may still arrive. The next try takes the same
 * nonce, since the venue accepts only one of the two, until that nonce is known to be used up.
 */

interface OpenNonce {
  nonce: number;
  /** Of all orders that were signed with it. */
  cloids: readonly string[];
}

/** By user and market. */
const openNonces = new Map<string, OpenNonce>();

export const openNonceOf = (market: string): number | undefined => openNonces.get(market)?.nonce;

export const closeNonce = (market: string): void => void openNonces.delete(market);

/** A request with these orders was signed with it, and the venue may have taken it. */
export function keepNonceOpen(market: string, nonce: number, cloids: readonly string[]): void {
  const known = openNonces.get(market);
  const earlier = known?.nonce === nonce ? known.cloids : [];
  openNonces.set(market, { nonce, cloids: [...earlier, ...cloids] });
}

interface VenueView {
  user: string;
  /** Open there, as they were just read. */
  orders: readonly Pick<FrontendOpenOrder, 'oid'>[];
}

/**
 * An order that the venue knows has used up its nonce, be it only to be refused. Where such an order
 * stands and the list lacks it, the list is old, and the nonce stays: else a stop would be armed twice.
 */
export async function closeUsedNonce(
  market: string,
  { user, orders }: VenueView,
  road: OrderRoad,
): Promise<void> {
  const { cloids = [] } = openNonces.get(market) ?? {};
  const asked = cloids.map((cloid) =>
    reconcileOrderByCloid({ user, cloid, triggerPrimary: true }, road),
  );
  const sightings = await Promise.all(asked).catch(() => []);
  const known = sightings.flatMap(({ result }) => result ?? []);
  const isListed = (oid?: number) => orders.some((order) => order.oid === oid);
  const isListWhole = known.every(({ status, oid }) => status !== 'resting' || isListed(oid));
  if (known.length > 0 && isListWhole) closeNonce(market);
}
