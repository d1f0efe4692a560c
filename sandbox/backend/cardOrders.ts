import type { OnrampOrder } from '@contract/backend';
import type { Addr, Dec, Ms } from '@contract/notation';
import type { World } from '../world';
import { noteArrival } from './arrivals';
import { isoOf } from './iso';
import type { Arrival, CardOrder } from './records';
import type { BackendUser } from './users';

const ABANDONED_AFTER_MS = 3_600_000;

const PAID = ['pending', 'completed'];

export const isPaymentKnown = ({ providerStatus, paidAt, arrival }: CardOrder): boolean =>
  PAID.includes(providerStatus ?? '') || paidAt !== null || arrival !== null;

/** Attached or paid for, and not ended. */
export const isOpen = ({ provider, status, attached }: CardOrder): boolean =>
  provider === 'crossmint' ? status === 'pending' : status === 'created' && attached !== null;

/** Whoever has not paid within the hour will not. */
export const isForgotten = (order: CardOrder, now: Ms): boolean =>
  order.attached !== null &&
  now >= order.attached.at + ABANDONED_AFTER_MS &&
  !isPaymentKnown(order);

/** The provider says nothing more that matters to a cancelled order. */
const isFinal = (status = ''): boolean => status === 'completed' || status === 'failed';

/** Whether news of the provider is no longer wanted. */
export const isClosed = ({ status, providerStatus }: CardOrder): boolean =>
  status === 'cancelled' ? isFinal(providerStatus) : status !== 'created';

export function bookCardOrder(
  user: BackendUser,
  terms: Pick<CardOrder, 'provider' | 'address' | 'amountUsdc' | 'status' | 'createdAt'> &
    Partial<CardOrder>,
): CardOrder {
  const orderId = `card-${user.subject}-${user.cardOrders.length + 1}`;
  const order = { orderId, attached: null, paidAt: null, arrival: null, ...terms };
  user.cardOrders.push(order);
  return order;
}

export function cardOrderRow(order: CardOrder, { wallet }: BackendUser): OnrampOrder {
  const { orderId, provider, address, amountUsdc, status, attached, arrival } = order;
  const { providerStatus, clientDeliveryTxHash, consentedOrderIds } = order;
  return {
    orderId,
    provider,
    address,
    addressIsCurrent: address === wallet,
    ...(provider === 'privy-moonpay' && { amount: amountUsdc, amountUnit: 'usdc' }),
    amountUsd: amountUsdc,
    status,
    ...(attached && { providerRef: attached.ref, attachedAt: isoOf(attached.at) }),
    createdAt: isoOf(order.createdAt),
    ...(providerStatus && { providerStatus, providerStatusSource: 'client' }),
    hasPaymentEvidence: isPaymentKnown(order),
    ...(clientDeliveryTxHash && { clientDeliveryTxHash }),
    ...(arrival && {
      deliveryTxHash: arrival.txHash,
      arrivalTxHash: arrival.txHash,
      arrivalLogIndex: arrival.logIndex,
      deliveredUsdc: arrival.amountUsdc,
    }),
    ...(consentedOrderIds && { consentedOrderIds }),
  };
}

/** What was paid for so long ago is delivered, and what nobody pays for is given up. */
export function deliverPurchases(world: World, user: BackendUser, agoMs = world.transitMs) {
  const now = world.now();
  for (const purchase of world.logins.purchasesOf(user.subject)) {
    if (purchase.status !== 'pending' || now < purchase.updatedAt + agoMs) continue;
    const { id, address, amountUsdc } = purchase;
    const order = user.cardOrders.find(({ attached }) => attached?.ref === id);
    const arrival = deliver(world, user, { address, amountUsdc, order });
    Object.assign(purchase, { status: 'completed', updatedAt: now, txHash: arrival.txHash });
  }
  for (const order of user.cardOrders) {
    const { provider, status, paidAt } = order;
    if (provider === 'crossmint' && status === 'pending' && now >= paidAt! + agoMs) {
      deliver(world, user, { ...order, order });
    }
    if (status === 'created' && isForgotten(order, now)) order.status = 'abandoned';
  }
}

function deliver(
  world: World,
  user: BackendUser,
  { address, amountUsdc, order }: { address: Addr; amountUsdc: Dec; order?: CardOrder },
): Arrival {
  const onrampOrderId = order && { onrampOrderId: order.orderId };
  const purchase = { address, amountUsdc, source: 'card', ...onrampOrderId } as const;
  const arrival = noteArrival(world, user, purchase, world.now());
  if (order) {
    order.arrival = arrival;
    // Whoever has cancelled the order gets the USDC all the same.
    if (order.status !== 'cancelled') order.status = 'delivered';
  }
  return arrival;
}
