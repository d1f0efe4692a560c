import { orderVenueResult } from '@/core/reports/metrics';
import { generateCloid } from '@/signing/actions/clientOrderId';
import type { TimeInForce } from '@/signing/actions/orderActions';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import { assertAssetClass, spotAssetId } from '@/signing/markets/assetClass';
import { postOrderRecordWithRetry } from '../booking/postOrderRecord';
import { executionFeatures } from '../executionFeatures';
import { SPOT_ORDER_TICKET_SURFACE, withExclusiveIntentSurface } from '../intents/intentSurface';
import { assetClassMetaFrom, cachedMarketList } from '../markets/signableMarket';
import { showAcknowledgedSpotOrder } from '../order/acknowledgedOrder';
import { assertNoEarlierIntent } from '../order/earlierIntent';
import { placeSignedOrder, type PlacedOrder } from '../order/placeSignedOrder';
import { resolveOrderBuilder } from '../order/resolveOrderBuilder';
import { spotOrderAction } from '../order/signOrder';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { VenueOrderRejectedError } from '../posting/venueErrors';
import { ensureKey, type AgentSession } from '../session/agentSession';
import { assertSignedIn, still } from '../session/orderOwner';
import { signableSpotPair } from './signableSpotPair';
import { spotTerms } from './spotTerms';
import { resolveSpotTicketIntent } from './spotTicketIntent';

export interface SpotOrderRequest {
  pairIndex: number;
  side: 'buy' | 'sell';
  price: string;
  size: string;
  tif: TimeInForce;
  clientOrderId?: string;
}

/** What the venue has accepted. A refusal is an error. */
export interface SpotOrderOutcome {
  status: 'filled' | 'resting';
  venueOrderId: number;
  /** Absent where the venue did not say. */
  avgPx?: string;
  totalSz?: string;
}

/** Refuses while the spot ticket is busy or an earlier order of it is open. */
export const submitSignedSpotOrder = (
  request: SpotOrderRequest,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<SpotOrderOutcome> =>
  withExclusiveIntentSurface(session.owner, SPOT_ORDER_TICKET_SURFACE, 'spot order', async () => {
    const placed = await placeSpotOrder(request, session, road);
    return concludeSpotOrder(placed, session, road);
  });

async function placeSpotOrder(
  { pairIndex, side, tif, clientOrderId = generateCloid(), ...wanted }: SpotOrderRequest,
  session: AgentSession,
  road: OrderRoad,
): Promise<PlacedOrder<SpotIntentParams>> {
  const { owner } = session;
  const resolveEarlier = () => resolveSpotTicketIntent(owner, road);
  const wayOut = side === 'sell' ? 'part' : undefined;
  await assertNoEarlierIntent('Spot', owner, resolveEarlier, road, wayOut);
  const { baseToken, quoteToken, szDecimals, delisted } = await signableSpotPair(pairIndex);
  if (delisted) throw new Error('This Spot pair is no longer listed — nothing was signed.');
  const terms = spotTerms(wanted, szDecimals);
  assertAssetClass(spotAssetId(pairIndex), 'spot', assetClassMetaFrom(cachedMarketList()));
  assertSignedIn(owner);
  await ensureKey(session);
  // The fee is taken from what a sale brings in. As with a close, no sale fails or waits for it.
  const builder = side === 'sell' ? await still(owner, resolveOrderBuilder(true)) : null;

  const order: SpotIntentParams = {
    assetClass: 'spot',
    pairIndex,
    baseToken,
    quoteToken,
    side,
    ...terms,
    tif,
    clientOrderId,
    ...(builder && { builder }),
  };
  return placeSignedOrder(
    {
      surface: SPOT_ORDER_TICKET_SURFACE,
      params: order,
      actionOf: spotOrderAction,
      what: 'order',
    },
    session,
    { road },
  );
}

/** Tells the lists and the backend of the venue's answer, and puts it in the caller's words. */
function concludeSpotOrder(
  { order, result, record }: PlacedOrder<SpotIntentParams>,
  { owner }: AgentSession,
  road: OrderRoad,
): SpotOrderOutcome {
  orderVenueResult(result.status === 'error' ? 'reject' : 'ack');
  if (owner.isSignedIn()) {
    showAcknowledgedSpotOrder(order, result);
    if (record) void postOrderRecordWithRetry(record, owner.generation, road);
    if (result.status !== 'error') executionFeatures().askToNotifyAfterFirstOrder();
  }
  if (result.status === 'error') {
    throw new VenueOrderRejectedError(result.message, result.venueStatus, result.partial);
  }
  const { oid: venueOrderId } = result;
  if (result.status !== 'filled') return { status: 'resting', venueOrderId };
  const { avgPx, totalSz } = result;
  return {
    status: 'filled',
    venueOrderId,
    ...(avgPx && { avgPx }),
    ...(totalSz && { totalSz }),
  };
}
