/*
 * Keeps a user's card purchases, which come in two kinds told apart by their provider. A
 * privy-moonpay order is created, gets the provider's reference attached, and then receives
 * reports of the provider's status. A crossmint order is made in one step by a session, which also
 * hands out the secret for its checkout. The calls share the user's cardOrders list, in which
 * orders are looked up and changed in place. New purchases pass checkRail, and those of the first
 * kind also pass checkOthers.
 */
import type { paths } from '@contract/backend';
import type { Call, Calls } from '../server/calls';
import { isAddr, isAmount, isList, isText, isUsdc, oneOf, optional } from '../server/fields';
import { notFound, Refusal } from '../server/reply';
import {
  bookCardOrder,
  cardOrderRow,
  isClosed,
  isOpen,
  isForgotten,
  isPaymentKnown,
} from './cardOrders';
import type { CardOrder } from './records';
import { railStatusOf } from './switches';

const LEAST_SESSION_USD = 10;

/** Buying USDC with a card: the orders, whatever the provider of the payment. */
export function addOnrampCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/onramp/orders', null, (call) => ({
    orders: rows(call, call.user().cardOrders.filter(isOpen)),
  }));

  calls.on(
    'post',
    '/v1/onramp/orders',
    {
      amount: isUsdc,
      amountUnit: oneOf('usdc'),
      paymentMethod: oneOf('card', 'google_pay', 'apple_pay'),
      idempotencyKey: isText,
      acknowledgeOpenOrders: optional(isList),
    },
    (call) => {
      const { amount, idempotencyKey, acknowledgeOpenOrders: consentedOrderIds } = call.body;
      const address = call.wallet();
      const user = call.user();
      // Looked up before the checks, so a repeated request gets its order back even if the rail
      // has been paused since.
      const known = user.cardOrders.find((order) => order.idempotencyKey === idempotencyKey);
      if (known) return cardOrderRow(known, user);
      checkRail(call);
      // Must run before the booking, or the new order would be among those it looks through.
      checkOthers(call, consentedOrderIds);
      const order = bookCardOrder(user, {
        provider: 'privy-moonpay',
        address,
        amountUsdc: amount,
        status: 'created',
        createdAt: call.now,
        idempotencyKey,
        consentedOrderIds,
      });
      return cardOrderRow(order, user);
    },
  );

  calls.on('get', '/v1/onramp/order/{orderId}', null, (call) =>
    cardOrderRow(ownOrder(call), call.user()),
  );

  calls.on(
    'post',
    '/v1/onramp/order/{orderId}/attach',
    { provider: oneOf('privy-moonpay'), providerRef: isText, address: isAddr },
    (call) => {
      const { providerRef, address } = call.body;
      const order = ownOrder(call);
      checkRail(call);
      // The wallet is compared in lower case. The order keeps the wallet it was created for, so an
      // order from before a change of wallet is refused although the address told is the current
      // one.
      if (address.toLowerCase() !== call.wallet() || order.address !== call.wallet()) {
        throw new Refusal(409, 'ONRAMP_ADDRESS_STALE', 'This is not your current wallet.');
      }
      // Attaching the same reference again is no conflict, so the call can be repeated.
      const isOther = order.attached !== null && order.attached.ref !== providerRef;
      if (order.status !== 'created' || isOther) {
        throw new Refusal(409, 'CONFLICT', 'This order has ended, or has its purchase already.');
      }
      // Checked again, because another purchase may have been opened since this order was created.
      // The consent given at its creation still counts.
      checkOthers(call, order.consentedOrderIds, order);
      // A repeated call keeps the time of the first one.
      order.attached ??= { ref: providerRef, at: call.now };
      return cardOrderRow(order, call.user());
    },
  );

  calls.on('post', '/v1/onramp/order/{orderId}/cancel', null, (call) => {
    const order = ownOrder(call);
    // Only an order without a known payment can be cancelled; one that was cancelled before is
    // refused as well.
    if (order.status !== 'created' || isPaymentKnown(order)) {
      throw new Refusal(409, 'CONFLICT', 'This order was paid for, or has ended.');
    }
    order.status = 'cancelled';
    return cardOrderRow(order, call.user());
  });

  calls.on(
    'post',
    '/v1/onramp/order/{orderId}/provider-status',
    {
      status: isText,
      observedAt: isText,
      providerTxId: optional(isText),
      deliveryTxHash: optional(isText),
      failureReason: optional(isText),
      providerCreatedAt: optional(isText),
      providerUpdatedAt: optional(isText),
    },
    (call) => {
      const order = ownOrder(call);
      // The refusal carries the order, so the app can show how it ended without asking again.
      if (isClosed(order)) {
        throw new Refusal(409, 'ONRAMP_ORDER_CLOSED', 'Nothing more is wanted for this order.', {
          order: cardOrderRow(order, call.user()),
        });
      }
      const { status, deliveryTxHash } = call.body;
      // What the app reports is kept beside the order's own status and does not change it.
      order.providerStatus = status;
      // A report without a hash leaves an earlier one standing.
      if (deliveryTxHash) order.clientDeliveryTxHash = deliveryTxHash;
      return cardOrderRow(order, call.user());
    },
  );

  calls.on('get', '/v1/onramp/pending', null, (call) => {
    const { cardOrders } = call.user();
    const waiting = cardOrders.filter(
      (order) =>
        order.provider === 'privy-moonpay' && !isClosed(order) && !isForgotten(order, call.now),
    );
    // Searched from the end, as later orders stand later in the list; only the newest checkout is
    // shown.
    const newest = cardOrders.findLast(({ provider }) => provider === 'crossmint');
    // An order without an arrival counts as in use too. If there is no such order, or it was
    // credited, the spread below adds nothing.
    const isInUse = newest && newest.arrival?.state !== 'credited';
    const checkout = isInUse && { orderId: newest.orderId, amountUsd: newest.amountUsdc };
    return { orders: rows(call, waiting), ...checkout };
  });

  calls.on('post', '/v1/onramp/session', { amountUsd: isAmount }, (call) => {
    const { amountUsd } = call.body;
    const address = call.wallet();
    checkRail(call);
    if (amountUsd < LEAST_SESSION_USD) {
      throw new Refusal(400, 'INVALID_INPUT', `The least is ${LEAST_SESSION_USD} USD.`);
    }
    const user = call.user();
    const clientSecret = `secret-${user.cardOrders.length + 1}-${call.now}`;
    const { orderId } = bookCardOrder(user, {
      provider: 'crossmint',
      address,
      amountUsdc: `${amountUsd}`,
      status: 'awaiting-payment',
      createdAt: call.now,
      clientSecret,
    });
    const returnUrl = `${call.incoming.origin}/checkout/${orderId}/done`;
    return { orderId, clientSecret, clientApiKey: 'sandbox-client-key', returnUrl };
  });
}

/**
 * Newest first. It is the new array from map that is reversed, so the user's own list keeps its
 * order.
 */
const rows = (call: Call, orders: CardOrder[]) =>
  orders.map((order) => cardOrderRow(order, call.user())).reverse();

function ownOrder(call: Call<unknown, { orderId: string }>): CardOrder {
  // Only the user's own orders are searched, so somebody else's id is answered as not found.
  const order = call.user().cardOrders.find(({ orderId }) => orderId === call.path.orderId);
  if (!order) throw notFound('This order');
  return order;
}

function checkRail({ world }: Call) {
  const { enabled, syncing, reason } = railStatusOf(world).fiatOnramp;
  // Tested before enabled, because a syncing rail may be disabled too and would then be reported
  // as paused.
  if (syncing || reason === 'syncing') {
    throw new Refusal(503, 'DEPOSIT_RAIL_SYNCING', 'Deposits are catching up.');
  }
  if (!enabled) throw new Refusal(503, 'UNAVAILABLE', 'Purchases are paused.');
}

/** Whoever has an open purchase must know that a second one is charged too. */
function checkOthers(call: Call, known: string[] = [], own?: CardOrder) {
  // Checkouts of crossmint neither count as others here nor are held up by them. An order being
  // attached leaves itself out through own.
  const others = call
    .user()
    .cardOrders.filter(
      (order) =>
        order !== own &&
        order.provider === 'privy-moonpay' &&
        isOpen(order) &&
        !known.includes(order.orderId),
    );
  if (others.length === 0) return;
  throw new Refusal(409, 'ONRAMP_ORDER_OPEN', 'Another purchase is open.', {
    openOrders: rows(call, others),
  });
}
