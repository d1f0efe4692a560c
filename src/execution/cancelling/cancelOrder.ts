import { markLatency } from '@/core/reports/metrics';
import { buildCancelAction } from '@/signing/actions/orderActions';
import { exitMarketList } from '../exits/exitMarkets';
import { submitBulkAction, type ExitSession } from '../exits/submitBulkAction';
import { assertSignedIn } from '../order/orderOwner';
import { signableMarket } from '../order/signableMarket';
import { orderRoad, type OrderRoad } from '../order/orderRoad';
import { cancelOutcome, hideCancelledOrders, venueOidOf, type OrderRef } from './cancelledOrders';

export interface CancelOrderOutcome {
  /** "already_terminal": the order had ended before, filled perhaps. */
  status: 'cancelled' | 'already_terminal';
  venueOrderId: number;
}

export async function cancelOrder(
  order: OrderRef,
  session: ExitSession,
  road: OrderRoad = orderRoad,
): Promise<CancelOrderOutcome> {
  const finishSpan = markLatency('cancel');
  const { owner, ensureAgent } = session;
  const assertOwner = () => assertSignedIn(owner);
  const venueOrderId = venueOidOf(order);
  const list = await exitMarketList();
  const { assetId: assetIndex } = await signableMarket(order.symbol, list ?? undefined);
  assertOwner();
  await ensureAgent(assertOwner);
  const action = buildCancelAction({ cancels: [{ assetIndex, oid: venueOrderId }] });
  const answer = await submitBulkAction({ action, type: 'cancel', legs: 1 }, session, road);

  const { cancelled, failed, firstError } = cancelOutcome([venueOrderId], answer);
  if (cancelled > 0) {
    finishSpan('ack');
    if (owner.isSignedIn()) hideCancelledOrders([order]);
    return { status: 'cancelled', venueOrderId };
  }
  if (failed === 0) return { status: 'already_terminal', venueOrderId };
  throw new Error(firstError || 'The venue did not cancel the order.');
}
