import { orderPhase, orderVenueResult } from '@/core/reports/metrics';
import { dexOf } from '@/lib/venueCoin';
import { generateCloid } from '@/signing/actions/clientOrderId';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import { postOrderRecordWithRetry } from '../booking/postOrderRecord';
import { executionFeatures } from '../executionFeatures';
import {
  ORDER_TICKET_SURFACE,
  withExclusiveIntentSurface,
  withExclusiveSymbolOps,
} from '../intents/intentSurface';
import { ensureMarginFor } from '../margin/ensureMarginFor';
import { noteMarginActivity } from '../margin/marginActivity';
import { withMarginLockSoon } from '../margin/marginLock';
import { settlePendingMarginAdjustForOpen } from '../marginAdjust/settleMarginAdjust';
import { signableMarket } from '../markets/signableMarket';
import type { MissingStop } from '../missingStops/missingStops';
import { stopsInDoubt } from '../missingStops/stopsInDoubt';
import { readFiredConditionalChild } from '../outcome/firedChild';
import { withListedStops } from '../outcome/listedStops';
import type { FiredChild, VenueOrderResult } from '../outcome/orderResult';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { VenueOrderRejectedError } from '../posting/venueErrors';
import { ensureKey, type OrderSession } from '../session/agentSession';
import { assertSignedIn, still, type OrderOwner } from '../session/orderOwner';
import { showAcknowledgedOrder } from './acknowledgedOrder';
import { assertNoEarlierIntent } from './earlierIntent';
import { placeSignedOrder, type PlacedOrder } from './placeSignedOrder';
import { resolveOrderBuilder } from './resolveOrderBuilder';
import { resolveTicketIntentGated } from './resolveTicketIntent';
import { perpOrderAction } from './signOrder';

/** What the venue has accepted. A refusal is an error. */
export interface SignedOrderOutcome {
  status: 'filled' | 'resting' | 'fired';
  venueOrderId: number;
  /** What the user has to read of the take profit and the stop loss. */
  warning?: string;
  /** Those that the warning is about, where the order has a position already. */
  stopsInDoubt?: MissingStop[];
  /** Absent where the venue did not say. */
  avgPx?: string;
  totalSz?: string;
  /** A conditional order that waits for its trigger. */
  armed?: true;
  /** What the fired trigger placed. */
  firedChild?: FiredChild['state'];
}

/**
 * The road of a perpetual order, from the confirmed ticket to what became of it. Refuses while the
 * ticket or the market is busy, and while an earlier order is open.
 */
export async function submitSignedOrder(
  params: SignedOrderParams,
  session: OrderSession,
  road: OrderRoad = orderRoad,
): Promise<SignedOrderOutcome> {
  if ((params.tif === 'Gtc' || params.tif === 'Alo') && !params.clientOrderId) {
    throw new Error('A resting (Gtc/Alo) order requires a client order id.');
  }
  return withExclusiveIntentSurface(session.owner, ORDER_TICKET_SURFACE, 'order', () =>
    withExclusiveSymbolOps(session.owner, params.symbol, async () => {
      const placed = await prepareAndPlace(params, session, road);
      return concludeOrder(placed, session.owner, road);
    }),
  );
}

type IdentifiedOrder = SignedOrderParams & { clientOrderId: string };

async function prepareAndPlace(
  params: SignedOrderParams,
  session: OrderSession,
  road: OrderRoad,
): Promise<PlacedOrder<IdentifiedOrder>> {
  const { owner, signTypedData } = session;
  const { symbol, side, size, reduceOnly, collateral } = params;
  const { wallet } = owner;

  orderPhase('order_prep');
  const resolveEarlier = () => resolveTicketIntentGated(owner, symbol, road);
  const wayOut = reduceOnly ? 'part' : undefined;
  await assertNoEarlierIntent('Order', owner, resolveEarlier, road, wayOut);
  const { assetId } = await still(owner, signableMarket(symbol));
  if (!reduceOnly) await still(owner, settlePendingMarginAdjustForOpen(owner, symbol));
  await ensureKey(session);
  orderPhase('order_intent');
  const builder = params.builder ?? (await resolveOrderBuilder(reduceOnly));
  orderPhase('order_builder');

  const order: IdentifiedOrder = {
    ...params,
    clientOrderId: params.clientOrderId ?? generateCloid(),
    ...(builder && { builder }),
  };
  return withMarginLockSoon(owner, async () => {
    assertSignedIn(owner);
    const need = { owner, signTypedData, symbol, side, size, collateral };
    if (!reduceOnly) await still(owner, ensureMarginFor(need));
    noteMarginActivity();
    orderPhase('order_margin');
    return placeSignedOrder(
      {
        surface: ORDER_TICKET_SURFACE,
        params: order,
        actionOf: (terms) => perpOrderAction(assetId, terms),
        what: 'order',
      },
      session,
      { road, onStep: (step) => orderPhase(`order_${step}`) },
    ).finally(() => {
      // By the old figures the next order would count on the margin that this one uses.
      dropDexAccountSnapshot(wallet, dexOf(symbol) ?? '');
    });
  });
}

/** Tells the lists and the backend of the venue's answer, and puts it in the caller's words. */
async function concludeOrder(
  { order, result: answer, record, posted }: PlacedOrder<IdentifiedOrder>,
  owner: OrderOwner,
  road: OrderRoad,
): Promise<SignedOrderOutcome> {
  orderVenueResult(answer.status === 'error' ? 'reject' : 'ack');
  const result = await withFiredChild(answer, owner.wallet, order.symbol);
  if (owner.isSignedIn()) {
    showAcknowledgedOrder(owner.wallet, order, result, posted);
    if (record) void postOrderRecordWithRetry(record, owner.generation, road);
    if (result.status !== 'error') executionFeatures().askToNotifyAfterFirstOrder();
  }
  if (result.status === 'error') {
    throw new VenueOrderRejectedError(result.message, result.venueStatus, result.partial);
  }
  const told = await withListedStops(result, owner.wallet, order, road);
  const stops = stopsInDoubt({ user: owner.wallet, params: order, at: road.now() }, told);
  return { ...outcomeOf(told), ...(stops.length > 0 && { stopsInDoubt: stops }) };
}

async function withFiredChild(
  result: VenueOrderResult,
  wallet: string,
  symbol: string,
): Promise<VenueOrderResult> {
  if (result.status !== 'fired' || result.child.state !== 'unknown') return result;
  return { ...result, child: await readFiredConditionalChild(wallet, symbol, result.oid) };
}

function outcomeOf(result: Exclude<VenueOrderResult, { status: 'error' }>): SignedOrderOutcome {
  const { status, oid: venueOrderId, warning } = result;
  const told = { status, venueOrderId, ...(warning && { warning }) };
  if (status === 'resting') return { ...told, ...(result.armed && { armed: true }) };
  if (status === 'filled') return { ...told, ...saidOf(result) };
  const { child } = result;
  return {
    ...told,
    firedChild: child.state,
    ...(child.state === 'filled' && saidOf(child)),
  };
}

const saidOf = ({ avgPx, totalSz }: { avgPx: string; totalSz: string }) => ({
  ...(avgPx && { avgPx }),
  ...(totalSz && { totalSz }),
});
