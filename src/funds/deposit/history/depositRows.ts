import type { DepositArrival, OnrampOrder, VenueDeposit } from '@contract/backend';

interface RowPlace {
  /** Tells the row from all others of the list. */
  key: string;
  /** In milliseconds since the epoch. */
  at: number;
}

export type DepositRow = RowPlace &
  (
    | { kind: 'arrival'; arrival: DepositArrival }
    | { kind: 'venue'; deposit: VenueDeposit }
    | { kind: 'order'; order: OnrampOrder }
  );

/** Purchases that are not over, then all that has come, newest first. No money stands there twice. */
export function depositRows(
  arrivals: readonly DepositArrival[],
  venueDeposits: readonly VenueDeposit[],
  openOrders: readonly OnrampOrder[],
): DepositRow[] {
  const recovered = new Set(arrivals.map(({ recovery }) => recovery?.venueHash?.toLowerCase()));
  const delivered = new Set(arrivals.map(({ onrampOrderId }) => onrampOrderId));

  const come: DepositRow[] = [
    ...arrivals.map((arrival) => ({
      kind: 'arrival' as const,
      key: `${arrival.txHash}-${arrival.logIndex ?? arrival.detectedAt}`,
      at: Date.parse(arrival.detectedAt),
      arrival,
    })),
    ...venueDeposits
      .filter(({ venueHash }) => !recovered.has(venueHash.toLowerCase()))
      .map((deposit) => ({
        kind: 'venue' as const,
        key: `hl-${deposit.venueHash}`,
        at: Date.parse(deposit.occurredAt),
        deposit,
      })),
  ];
  const open: DepositRow[] = openOrders
    .filter(({ orderId }) => !delivered.has(orderId))
    .map((order) => ({
      kind: 'order',
      key: `order-${order.orderId}`,
      at: Date.parse(order.createdAt),
      order,
    }));
  return [...open.sort(newestFirst), ...come.sort(newestFirst)];
}

/** What has no readable time goes to the end. */
const newestFirst = (a: RowPlace, b: RowPlace): number => (b.at || 0) - (a.at || 0);
