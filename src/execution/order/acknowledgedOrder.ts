import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { noteOwnRestingEntryAck } from '@/core/overlay/restingEntryAcks';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import type { VenueOrderResult } from '../outcome/orderResult';
import {
  patchOrdersAtAck,
  patchPositionsAtAck,
  patchSpotOrdersAtAck,
  type Fill,
  type PostingMark,
} from './ackPatches';
import { noteOwnOrderAck } from './ownOrderAcks';

/** Brings the user's lists up to what the venue has said of an order of theirs. */
export function showAcknowledgedOrder(
  user: string,
  order: SignedOrderParams,
  result: VenueOrderResult,
  posted?: PostingMark,
): void {
  const showFill = (fill: Fill) => {
    noteOwnOrderAck(fill.oid);
    patchPositionsAtAck(order, fill, posted);
  };
  if (result.status === 'filled') showFill(result);
  if (result.status === 'fired' && result.child.state === 'filled') {
    showFill({ oid: result.oid, ...result.child });
  }
  const isResting =
    result.status === 'resting' || (result.status === 'fired' && result.child.state === 'resting');
  if (isResting) {
    if (!order.reduceOnly) noteOwnRestingEntryAck(user, order.symbol);
    // A conditional order is no resting one before it has fired.
    if (!('armed' in result)) patchOrdersAtAck(order, result.oid);
  }
  invalidate(queryKeys.positions, queryKeys.orders);
}

export function showAcknowledgedSpotOrder(order: SpotIntentParams, result: VenueOrderResult): void {
  if (result.status === 'filled') noteOwnOrderAck(result.oid);
  if (result.status === 'resting') patchSpotOrdersAtAck(order, result.oid);
  invalidate(queryKeys.spotOrders, queryKeys.spotBalances, queryKeys.spotHoldings);
}
