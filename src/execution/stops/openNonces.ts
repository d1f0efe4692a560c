import { isText, listOf, recordOf } from '@/lib/checks';
import { DAY_MS } from '@/lib/durations';
import { parsedJson } from '@/lib/parsedJson';
import type { FrontendOpenOrder } from '@/venue/orders/openOrders';
import { reconcileOrderByCloid } from '../outcome/reconcileOrderByCloid';
import type { OrderRoad } from '../posting/orderRoad';

/*
 * Stops have no expiry: a request whose answer was lost may still arrive. The next try takes the same
 * nonce, since the venue accepts only one of the two, until that nonce is known to be used up. It
 * lies on the device too, for the app may end in between.
 */

interface OpenNonce {
  nonce: number;
  /** Of all orders that were signed with it. */
  cloids: readonly string[];
}

/** By user and market. */
const openNonces = new Map<string, OpenNonce>();

export const openNonceOf = (market: string): number | undefined => openNonces.get(market)?.nonce;

/** The venue takes none that is older than two days: the next stops would be refused for it. */
const LONGEST_OPEN_MS = DAY_MS;

const recordKey = (market: string): string => `vorlo.openStops.v1.${market.replace(' ', '.')}`;

export async function closeNonce(market: string, { store }: Pick<OrderRoad, 'store'>) {
  openNonces.delete(market);
  await store.remove(recordKey(market)).catch(() => {});
}

/**
 * A request with these orders is signed with it, and the venue may take it from now on. Protection
 * waits for no device: where it cannot write, this run of the app alone remembers.
 */
export async function keepNonceOpen(
  market: string,
  { nonce, cloids }: OpenNonce,
  { store }: Pick<OrderRoad, 'store'>,
): Promise<void> {
  const known = openNonces.get(market);
  const earlier = known?.nonce === nonce ? known.cloids : [];
  const open: OpenNonce = { nonce, cloids: [...earlier, ...cloids] };
  openNonces.set(market, open);
  await store.set(recordKey(market), JSON.stringify(open)).catch(() => {});
}

/** Brings back what an earlier run of the app has left open. */
export async function loadOpenNonce(
  market: string,
  { store, now }: Pick<OrderRoad, 'store' | 'now'>,
): Promise<void> {
  const stored = async () => parsedJson(await store.get(recordKey(market)).catch(() => null));
  const open = openNonces.get(market) ?? (await stored());
  if (!isOpenNonce(open)) return;
  if (open.nonce < now() - LONGEST_OPEN_MS) return closeNonce(market, { store });
  openNonces.set(market, open);
}

const isOpenNonce = recordOf<OpenNonce>({ nonce: Number.isFinite, cloids: listOf(isText) });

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
  if (known.length > 0 && isListWhole) await closeNonce(market, road);
}
