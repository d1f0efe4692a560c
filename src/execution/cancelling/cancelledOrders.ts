import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import { overlayTombstoneOid, type OrderListRow } from '@/core/overlay/overlay';
import { errors } from '@/i18n/en/qel/errors';
import type { BulkAnswer } from '../exits/submitBulkAction';
import { noteCancelledHere } from '../order/ownOrderAcks';

/** An order as requests name it. */
export interface OrderRef {
  symbol: string;
  /** Digits. */
  venueOrderId: string;
}

export interface CancelCounts<Oid> {
  cancelled: number;
  /** Those that may still be open. One that had ended before counts neither here nor as cancelled. */
  failed: number;
  attempted: number;
  /** Of some of the failed nobody knows whether they are still open. */
  unproven?: true;
  /** Why an order was not cancelled. */
  firstError?: string;
  cancelledOids: Oid[];
}

/** The venue takes and hashes the id as a number. */
export function venueOidOf({ venueOrderId }: Pick<OrderRef, 'venueOrderId'>): number {
  if (!/^\d+$/.test(venueOrderId)) {
    throw new Error("This order has no venue id yet — it can't be cancelled.");
  }
  return Number(venueOrderId);
}

/** What the user has to know of a cancel of these orders. */
export function cancelOutcome<Oid>(
  oids: readonly Oid[],
  answer: BulkAnswer = { kind: 'legs', legs: [] },
): CancelCounts<Oid> {
  const legs = oids.map((_, place) => (answer.kind === 'legs' ? answer.legs[place] : answer));
  const cancelledOids = oids.filter((_, place) => legs[place]?.kind === 'cancelled');
  const refused = legs.filter((leg) => leg?.kind !== 'cancelled');
  const failed = refused.filter((leg) => leg?.kind !== 'error' || !saysHadEnded(leg.message));
  const isUnproven = (leg?: { kind: string }) => leg?.kind === 'unproven';
  // A refusal can be seen in the list. What nobody knows has to be said.
  const told = failed.find(isUnproven) ?? failed[0] ?? refused[0];
  const isAboutAll = answer.kind === 'unproven' && oids.length > 1;
  const unconfirmed = isAboutAll ? errors.cancelsUnconfirmed : errors.cancelUnconfirmed;
  return {
    cancelled: cancelledOids.length,
    failed: failed.length,
    attempted: oids.length,
    ...(legs.some(isUnproven) && { unproven: true }),
    ...(told && { firstError: told.kind === 'error' ? told.message : unconfirmed }),
    cancelledOids,
  };
}

/** So the venue refuses to cancel what was filled or cancelled before. */
export const saysHadEnded = (refusal: string): boolean =>
  /already|never placed|filled/i.test(refusal);

/**
 * Takes cancelled orders out of every list, whatever the backend still says, and tells it. Has to be
 * done before the cancel counts as over: the user may set a new stop in the place of the old one.
 */
export function hideCancelledOrders(orders: readonly OrderRef[]): void {
  const gone = new Set(orders.map(({ venueOrderId }) => venueOrderId));
  noteCancelledHere([...gone]);
  queryClient.setQueryData<OrderListRow[]>(queryKeys.orders, (rows) =>
    rows?.filter(({ venueOrderId }) => !gone.has(venueOrderId)),
  );
  gone.forEach(overlayTombstoneOid);
  const untold = orders.values();
  for (let line = 0; line < TOLD_AT_ONCE; line += 1) void tellBackend(untold);
}

/** A thousand requests at once would keep the stop waiting that the user sets next. */
const TOLD_AT_ONCE = 3;

async function tellBackend(untold: Iterable<OrderRef>): Promise<void> {
  const isSameUser = sessionWatch();
  for (const order of untold) {
    const body = { symbol: order.symbol, venueOrderId: venueOidOf(order) };
    await api.POST('/v1/orders/record-cancel', { body }).catch(() => {});
    if (!isSameUser()) return;
  }
}
