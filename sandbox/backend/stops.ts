/*
 * Arms a stop loss and a take profit that the wallet has already signed. armStops first compares
 * the stop loss with the liquidation price and may ask for confirmation before anything is sent.
 * Then it posts the action to the venue and turns the status of each order into one answer: armed,
 * partial, or a refusal when none was taken. The position is found by the symbol in the body, not
 * by the id in the path.
 */
import type { paths, SignedStops, SignedStopsAnswer } from '@contract/backend';
import type { Addr } from '@contract/notation';
import type { OrderLegStatus } from '@contract/venue';
import type { Call, Calls } from '../server/calls';
import {
  isCloid,
  isDec,
  isFlag,
  isOrderAction,
  isSig,
  isText,
  isWhole,
  oneOf,
  optional,
} from '../server/fields';
import { Refusal } from '../server/reply';
import { postToVenue, readVenue } from './venueClient';

const isLeg = (value: unknown) => {
  // A null is replaced by an empty object, so it fails the checks below instead of throwing.
  const { triggerPx, isMarket, clientOrderId } = (value ?? {}) as Record<string, unknown>;
  return isDec(triggerPx) && isFlag(isMarket) && isCloid(clientOrderId);
};

export function addStopCalls(calls: Calls<paths>) {
  calls.on(
    'post',
    '/v1/positions/{id}/stops-signed',
    {
      symbol: isText,
      stopLoss: optional(isLeg),
      takeProfit: optional(isLeg),
      confirmBeyondLiq: optional(oneOf(true)),
      action: isOrderAction,
      nonce: isWhole,
      signature: isSig,
    },
    (call) => armStops(call, call.body),
  );

  /** Stops are armed here or refused, never saved for later: there is nothing to dismiss. */
  calls.on('post', '/v1/positions/{id}/stops-ack', null, (call) => {
    call.user();
    return {};
  });
}

function armStops(call: Call, stops: SignedStops): SignedStopsAnswer {
  const { action, nonce, signature, stopLoss, takeProfit } = stops;
  const wallet = call.wallet();
  const liquidationPrice = stops.confirmBeyondLiq
    ? null
    : overtakenLiquidation(call, wallet, stops);
  // Nothing has reached the venue yet. The caller can send the request again with
  // confirmBeyondLiq, which skips this check.
  if (liquidationPrice) return { status: 'confirm_required', liquidationPrice };

  const response = postToVenue(call.world, { action, nonce, signature });
  const errors = response.type === 'order' ? response.data.statuses.map(errorIn) : [];
  // This also holds for an empty list, so a response of another type than order counts as refused.
  if (errors.every((error) => error)) throw new Refusal(422, 'VENUE_REFUSED', errors.join(' '));
  if (errors.some((error) => error)) {
    // Statuses stand in the order of the orders sent, so the position of a leg's client order id
    // is that of its error. If only the second order failed and it is the take profit, the answer
    // has takeProfitError alone.
    const errorOf = (leg: SignedStops['stopLoss']) =>
      errors[action.orders.findIndex(({ c }) => c === leg?.clientOrderId)];
    const [stopLossError, takeProfitError] = [errorOf(stopLoss), errorOf(takeProfit)];
    return {
      status: 'partial',
      ...(stopLossError && { stopLossError }),
      ...(takeProfitError && { takeProfitError }),
    };
  }
  const oidOf = (leg: SignedStops['stopLoss']) =>
    leg && call.world.venue.orderByCloid(wallet, leg.clientOrderId)?.oid;
  return {
    status: 'armed',
    ...(stopLoss && { stopLossOrderId: oidOf(stopLoss) }),
    ...(takeProfit && { takeProfitOrderId: oidOf(takeProfit) }),
  };
}

/** The liquidation price when the stop lies at or beyond it, where it would never fire. */
function overtakenLiquidation(
  call: Call,
  user: Addr,
  { symbol, stopLoss }: SignedStops,
): string | null {
  if (!stopLoss) return null;
  // A symbol such as abc:XYZ names its dex before the colon, and the position must be read from
  // there.
  const dex = symbol.includes(':') ? symbol.split(':')[0]! : '';
  const { assetPositions } = readVenue(call.world, { type: 'clearinghouseState', user, dex });
  const position = assetPositions.find((row) => row.position.coin === symbol)?.position;
  // Without a position or a liquidation price there is nothing to compare.
  if (!position?.liquidationPx) return null;
  const distance = Number(stopLoss.triggerPx) - Number(position.liquidationPx);
  // A negative size is a short, which is liquidated above. For a long with liquidation at 90, a
  // stop at 88 or at 90 is beyond and one at 95 is not; for a short at 110, a stop at 112 is
  // beyond.
  const isBeyond = position.szi.startsWith('-') ? distance >= 0 : distance <= 0;
  return isBeyond ? position.liquidationPx : null;
}

/**
 * A status can be a plain text, on which the in operator would throw; hence the check of its type
 * first.
 */
function errorIn(status: OrderLegStatus): string | undefined {
  return typeof status === 'object' && 'error' in status ? status.error : undefined;
}
