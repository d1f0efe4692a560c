/*
 * Books orders that the venue already has, and lists them together with paper orders. The app
 * signs and sends an order to the venue itself, then tells the backend, which finds it by its
 * venue id, checks that it belongs to the caller and lets learnOf take it in. Until learnOf
 * agrees, the answer is "pending". The list goes by the horizon, up to which the backend has read
 * the venue, so an order or its end can be missing there for a while.
 */
import type { OrderBooking, paths, ServerOrderRow } from '@contract/backend';
import type { ExchangeRequest, OrderAction } from '@contract/venue';
import type { Call, Calls } from '../server/calls';
import {
  isAboveZero,
  isBalance,
  isCloid,
  isDec,
  isFlag,
  isOrderAction,
  isRecord,
  isSig,
  isText,
  isWhole,
  oneOf,
  optional,
} from '../server/fields';
import { notFound, Refusal } from '../server/reply';
import type { OrderView } from '../venue/venue';
import { fixed, fmtFixed, times } from '../venue/world/decimal';
import { isoOf } from './iso';
import { placePaper } from './paper';
import { quoteOf } from './quote';
import { horizonOf, learnOf } from './reading';
import { readVenue, spotCoins } from './venueClient';

const ENDED_LATELY_MS = 86_400_000;
const MOST_ENDED = 100;
/** Words of the venue for an order that may still trade. */
const WORKING = ['open', 'triggered'];

const quoteFields = {
  symbol: isText,
  side: oneOf('long', 'short'),
  collateral: isBalance,
  leverage: isAboveZero,
};
const signedFields = {
  clientOrderId: isCloid,
  action: isOrderAction,
  nonce: isWhole,
  signature: isSig,
  expiresAfter: optional(isWhole),
  venueOrderId: isWhole,
};

export function addOrderCalls(calls: Calls<paths>) {
  // Without a wallet there are only paper orders, since the venue is asked by wallet.
  calls.on('get', '/v1/orders', null, (call) => [
    ...call.user().paperOrders,
    ...(call.user().wallet ? orderRows(call) : []),
  ]);

  calls.on('post', '/v1/orders/quote', quoteFields, (call) => {
    call.user();
    return quoteOf(call.world, call.body);
  });
  calls.on(
    'post',
    '/v1/orders/submit',
    { ...quoteFields, stopLoss: optional(isDec), takeProfit: optional(isDec) },
    (call) => ({ order: placePaper(call.world, call.user(), call.body, call.now) }),
  );

  calls.on(
    'post',
    '/v1/orders/record-signed',
    {
      ...quoteFields,
      ...signedFields,
      reduceOnly: isFlag,
      reviewedEntryPrice: isDec,
      quoteAgeMs: isWhole,
      tif: optional(isText),
      trigger: optional(isRecord),
    },
    (call) => {
      // The signature is checked before anything is learned, so a refused call leaves no trace.
      const order = signedOrder(call, call.body);
      return learnOf(call, order) ? outcomeOf(call, order) : { status: 'pending' };
    },
  );
  calls.on(
    'post',
    '/v1/orders/record-venue',
    { symbol: isText, venueOrderId: isWhole, clientOrderId: isText },
    (call) => {
      const order = ownOrder(call, call.body);
      // A filled order is found through its fills, which are read by themselves or on request.
      if (order.status === 'filled' && order.timestamp > horizonOf(call.user(), call.now)) {
        throw new Refusal(409, 'CONFLICT', 'Filled, and not booked yet.', { status: 'filled' });
      }
      learnOf(call, order);
      return {};
    },
  );
  calls.on(
    'post',
    '/v1/orders/record-cancel',
    { symbol: isText, venueOrderId: isWhole },
    (call) => {
      learnOf(call, ownOrder(call, call.body));
      return {};
    },
  );

  calls.on(
    'post',
    '/v1/spot/orders/record-signed',
    {
      ...signedFields,
      pairIndex: isWhole,
      side: oneOf('buy', 'sell'),
      size: isDec,
      price: isDec,
      tif: isText,
    },
    (call) => bookSpot(call, signedOrder(call, call.body)),
  );
  calls.on(
    'post',
    '/v1/spot/orders/record-venue',
    { pairIndex: isWhole, venueOrderId: isWhole, clientOrderId: isText },
    (call) => bookSpot(call, ownOrder(call, call.body)),
  );
}

function bookSpot(call: Call, order: OrderView) {
  return { status: learnOf(call, order) ? stateOf(order) : 'pending' };
}

/** Another account's order is as unknown as one that never was. */
function ownOrder(call: Call, { venueOrderId }: { venueOrderId: number }): OrderView {
  const order = call.world.venue.orderByOid(venueOrderId);
  // An unknown id gives undefined, which is not the wallet either, so one comparison covers both
  // cases.
  if (order?.owner !== call.wallet()) throw notFound('This order');
  return order;
}

/** The signature proves this order and no other of the account. */
function signedOrder(
  call: Call,
  told: ExchangeRequest<OrderAction> & { clientOrderId: string; venueOrderId: number },
): OrderView {
  const { action, nonce, signature, expiresAfter, clientOrderId } = told;
  const order = ownOrder(call, told);
  // The signer is worked out from the request, so expiresAfter must be left out if it was not
  // told.
  const request = { action, nonce, signature, ...(expiresAfter && { expiresAfter }) };
  // A signature without a known signer gives undefined and is refused here too.
  if (call.world.venue.signerOf(request)?.account !== call.wallet()) {
    throw new Refusal(400, 'INVALID_INPUT', 'This was not signed for the account.');
  }
  // Both sides must carry the client id: the order that the venue holds and one of the orders in
  // the signed action. Otherwise a signature for one order could vouch for another of the same
  // account.
  if (order.cloid !== clientOrderId || action.orders.every(({ c }) => c !== clientOrderId)) {
    throw new Refusal(400, 'INVALID_INPUT', 'Another order was signed.');
  }
  return order;
}

function outcomeOf(call: Call, order: OrderView): OrderBooking {
  // Only an order that reduces a position has a result to tell; for others the status is enough.
  if (!order.reduceOnly) return { status: stateOf(order) };
  // The part before the colon names the dex: "abc:GOLD" is looked up on "abc", while a coin
  // without a colon uses the empty name.
  const dex = order.coin.includes(':') ? order.coin.split(':')[0]! : '';
  const { assetPositions } = readVenue(call.world, {
    type: 'clearinghouseState',
    user: order.owner,
    dex,
  });
  // The size is signed, so a short of -0.5 is told as 0.5. If no position is left, it is closed
  // with "0". This is the position at the time of the call, not right after the fill.
  const left = assetPositions.find(({ position }) => position.coin === order.coin)?.position.szi;
  return {
    status: stateOf(order),
    realizedPnl: order.closedPnl,
    positionStatus: left ? 'open' : 'closed',
    remainingSize: left?.replace('-', '') ?? '0',
  };
}

/** Working orders and those that ended lately, as far as the backend has read. */
function orderRows(call: Call): ServerOrderRow[] {
  const horizon = horizonOf(call.user(), call.now);
  const spot = spotCoins(call.world);
  // Spot orders are left out, as are orders placed after the horizon.
  const known = call.world.venue
    .orders(call.wallet())
    .filter(({ coin, timestamp }) => !spot.has(coin) && timestamp <= horizon);
  // An order that ended after the horizon does not count as ended yet and is still listed as
  // resting.
  const hasEnded = ({ status, statusTimestamp }: OrderView) =>
    !WORKING.includes(status) && statusTimestamp <= horizon;
  // Measured from now and not from the horizon: an order that ended 25 hours ago is gone from the
  // list.
  const endedLately = known
    .filter((order) => hasEnded(order) && order.statusTimestamp > call.now - ENDED_LATELY_MS)
    .slice(0, MOST_ENDED);
  return [
    ...known.filter((order) => !hasEnded(order)).map((order) => orderRow(order, 'resting')),
    ...endedLately.map((order) => orderRow(order, stateOf(order))),
  ];
}

function stateOf({ status }: OrderView): string {
  // The venue has many words for an end. Those ending in "rejected", in any case, become one
  // state, and whatever is left counts as cancelled.
  if (WORKING.includes(status)) return 'resting';
  if (status === 'filled') return status;
  return /rejected$/i.test(status) ? 'rejected' : 'cancelled';
}

function orderRow(order: OrderView, state: string): ServerOrderRow {
  const { triggerPx, triggeredAt, tpsl, status } = order;
  // A trigger that does not reduce opens a position, so it is shown as an entry and not as a stop
  // or a profit target.
  const isEntry = tpsl !== null && !order.reduceOnly;
  // Until its trigger has fired, such an entry is shown as pending_activation although it rests at
  // the venue.
  const isWaiting = state === 'resting' && isEntry && triggeredAt === null;
  const shown = isWaiting ? 'pending_activation' : state;
  // The notional uses the original size, not what is left: a limit of 20 for 1.5 gives 30, however
  // much was filled. A failure reason is given only for ends other than a fill or a plain
  // "canceled", in the venue's own word.
  return {
    id: `order-${order.oid}`,
    symbol: order.coin,
    side: order.side === 'B' ? 'buy' : 'sell',
    orderType: triggerPx ? 'trigger' : order.tif === 'Ioc' ? 'market' : 'limit',
    state: shown,
    status: shown,
    limitPrice: order.limitPx,
    notional: fmtFixed(times(fixed(order.limitPx), fixed(order.origSz))),
    filledSize: order.filledSz,
    avgFillPrice: order.avgPx,
    venueOrderId: `${order.oid}`,
    clientOrderId: order.cloid ?? '',
    createdAt: isoOf(order.timestamp),
    ...(tpsl && {
      triggerKind: isEntry ? 'entry' : tpsl,
      triggerFiredAt: triggeredAt === null ? null : isoOf(triggeredAt),
      triggerIsMarket: order.triggerIsMarket,
    }),
    failureReason: ['resting', 'filled'].includes(state) || status === 'canceled' ? '' : status,
  };
}
