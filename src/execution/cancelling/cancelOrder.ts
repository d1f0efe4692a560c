import { markLatency } from '@/core/reports/metrics';
import { buildCancelAction } from '@/signing/actions/orderActions';
import { submitBulkAction } from '../exits/submitBulkAction';
import { exitMarketList } from '../markets/exitMarkets';
import { signableMarket } from '../markets/signableMarket';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { VenueTimeoutError } from '../posting/venueErrors';
import { ensureKey, type AgentSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import { cancelOutcome, hideCancelledOrders, venueOidOf, type OrderRef } from './cancelledOrders';

export interface CancelOrderOutcome {
  /** "already_terminal": the order had ended before, filled perhaps. */
  status: 'cancelled' | 'already_terminal';
  venueOrderId: number;
}

export async function cancelOrder(
  order: OrderRef,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<CancelOrderOutcome> {
  const finishSpan = markLatency('cancel');
  const { owner } = session;
  const venueOrderId = venueOidOf(order);
  const list = await exitMarketList();
  const market = signableMarket(order.symbol, list ?? undefined);
  const { assetId: assetIndex } = await still(owner, market);
  await ensureKey(session);
  const action = buildCancelAction({ cancels: [{ assetIndex, oid: venueOrderId }] });
  const answer = await submitBulkAction({ action, type: 'cancel', legs: 1 }, session, road);

  const { cancelled, failed, unproven, firstError } = cancelOutcome([venueOrderId], answer);
  if (cancelled > 0) {
    finishSpan('ack');
    if (owner.isSignedIn()) hideCancelledOrders([order]);
    return { status: 'cancelled', venueOrderId };
  }
  if (failed === 0) return { status: 'already_terminal', venueOrderId };
  if (unproven) throw new VenueTimeoutError(firstError);
  throw new Error(firstError || 'The venue did not cancel the order.');
}
