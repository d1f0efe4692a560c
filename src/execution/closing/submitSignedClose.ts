import type { OrderBooking } from '@contract/backend';
import { markLatency, phaseTimer } from '@/core/reports/metrics';
import { isNothingToReduce } from '@/i18n/venueReasons';
import { dexOf } from '@/lib/venueCoin';
import { generateCloid } from '@/signing/actions/clientOrderId';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { dropDexAccountSnapshot } from '@/venue/userAccount';
import type { PendingOrderRecord } from '../booking/orderRecord';
import { postOrderRecordWithRetry } from '../booking/postOrderRecord';
import { setAsideOrderIntent } from '../intents/intentRecords';
import { closeIntentSurface, withExclusiveIntentSurface } from '../intents/intentSurface';
import {
  endIntent,
  getPendingIntent,
  hasCorruptIntentRecord,
  unlockCorruptSurface,
} from '../intents/pendingIntents';
import { resolvePendingIntent } from '../intents/resolvePendingIntent';
import { exitMarketList } from '../markets/exitMarkets';
import { signableMarket } from '../markets/signableMarket';
import { showAcknowledgedOrder } from '../order/acknowledgedOrder';
import { assertNoEarlierIntent } from '../order/earlierIntent';
import { placeSignedOrder, type PlacedOrder } from '../order/placeSignedOrder';
import { makeOrderResigner } from '../order/resigners';
import { resolveOrderBuilder } from '../order/resolveOrderBuilder';
import { perpOrderAction } from '../order/signOrder';
import type { RefusedOrder } from '../outcome/orderResult';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { VenueOrderRejectedError } from '../posting/venueErrors';
import { ensureKey, type AgentSession } from '../session/agentSession';
import { isSameSession, still } from '../session/orderOwner';
import { closingTerms } from './closingTerms';
import { positionClosedError } from './positionClosed';

/** A position to close at market, or a part of it. */
export interface SignedCloseParams {
  symbol: string;
  /** The position's. */
  side: 'long' | 'short';
  closeSize: string;
  /** All of it. Then an earlier close whose fate is open holds this one up the least. */
  isWhole?: boolean;
  /** What the user saw. */
  reviewedExitPrice: string;
  quoteAgeMs: number;
}

export interface SignedCloseOutcome {
  status: 'filled' | 'resting';
  venueOrderId: number;
  /** Absent where the venue did not say. */
  totalSz?: string;
  // What follows is there when the backend has booked the close soon enough.
  realizedPnl?: string;
  /** "closed": nothing is left of the position. */
  positionStatus?: string;
  remainingSize?: string;
}

type ClosingOrder = SignedOrderParams & { clientOrderId: string };

/** For the backend's booking. It goes on afterwards. */
const BOOKING_WAIT_MS = 1200;

/** Refuses while an earlier close of this market is on its way, or nobody knows what became of it. */
export async function submitSignedClose(
  params: SignedCloseParams,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<SignedCloseOutcome> {
  const finishSpan = markLatency('close');
  const placed = await withExclusiveIntentSurface(
    session.owner,
    closeIntentSurface(params.symbol),
    'close',
    () => placeClose(params, session, road),
  );
  if (placed.result.status !== 'error') finishSpan('ack');
  return concludeClose(placed, session, road);
}

async function placeClose(
  { symbol, side, closeSize, isWhole, reviewedExitPrice, quoteAgeMs }: SignedCloseParams,
  session: AgentSession,
  road: OrderRoad,
): Promise<PlacedOrder<ClosingOrder>> {
  const { owner } = session;
  const surface = closeIntentSurface(symbol);

  const resign = makeOrderResigner(owner, road);
  const resolveEarlier = () =>
    resolvePendingIntent(surface, { resign, isNextHarmless: isWhole, road });
  await assertNoEarlierIntent('Close', owner, resolveEarlier, road, isWhole ? 'whole' : 'part');
  const list = await exitMarketList();
  const market = signableMarket(symbol, list ?? undefined);
  const { assetId, szDecimals } = await still(owner, market);
  await ensureKey(session);
  const endBuilderPhase = phaseTimer('close_builder');
  const builder = await still(owner, resolveOrderBuilder(true));
  endBuilderPhase();

  const position = { side, size: Number(closeSize), price: Number(reviewedExitPrice) };
  const { isBuy, price, size } = closingTerms(position, szDecimals);
  const order: ClosingOrder = {
    symbol,
    side: isBuy ? 'long' : 'short',
    price,
    size,
    reduceOnly: true,
    clientOrderId: generateCloid(),
    ...(builder && { builder }),
    collateral: '0',
    leverage: '1',
    reviewedEntryPrice: reviewedExitPrice,
    quoteAgeMs,
  };
  const earlier = getPendingIntent(surface);
  if (hasCorruptIntentRecord(surface)) {
    const place = { user: owner.wallet, surface };
    await setAsideOrderIntent(place, road.now(), road.store).catch(() => {});
  }
  let endPhase = phaseTimer('close_sign');
  const placed = await placeSignedOrder(
    {
      surface,
      params: order,
      actionOf: (terms) => perpOrderAction(assetId, terms),
      what: 'close',
      isRecordOptional: isWhole,
    },
    session,
    {
      road,
      onStep(step) {
        // Writing the record counts neither as signing nor as the venue's time.
        if (step === 'persist') endPhase = phaseTimer('close_venue');
        else endPhase();
      },
    },
  );
  // Nothing is left for what it went past: sent again, that would sell a part of the next position.
  const isOut = placed.result.status !== 'error' || hasNothingToClose(placed.result);
  if (isWhole && isOut && isSameSession(owner)) {
    if (earlier) await endIntent(earlier, road.store);
    unlockCorruptSurface(surface);
  }
  return placed;
}

/** Tells the lists and the backend of the venue's answer, and waits a moment for the profit. */
async function concludeClose(
  { order, result, record, posted }: PlacedOrder<ClosingOrder>,
  { owner }: AgentSession,
  road: OrderRoad,
): Promise<SignedCloseOutcome> {
  let booking: Promise<OrderBooking | undefined> | undefined;
  if (owner.isSignedIn()) {
    showAcknowledgedOrder(owner.wallet, order, result, posted);
    if (record) booking = bookedOrder(record, owner.generation, road);
  }
  if (result.status === 'error') {
    const { message, venueStatus, partial } = result;
    if (hasNothingToClose(result)) {
      dropDexAccountSnapshot(owner.wallet, dexOf(order.symbol) ?? '');
      throw positionClosedError();
    }
    throw new VenueOrderRejectedError(message, venueStatus, partial);
  }
  const booked = await Promise.race([booking, road.wait(BOOKING_WAIT_MS)]);
  return {
    status: result.status === 'resting' ? 'resting' : 'filled',
    venueOrderId: result.oid,
    ...(result.status === 'filled' && result.totalSz && { totalSz: result.totalSz }),
    ...(booked && {
      realizedPnl: booked.realizedPnl,
      positionStatus: booked.positionStatus,
      remainingSize: booked.remainingSize,
    }),
  };
}

const hasNothingToClose = (refusal: RefusedOrder): boolean =>
  !refusal.partial && isNothingToReduce(refusal.message, refusal.venueStatus);

async function bookedOrder(
  record: PendingOrderRecord,
  generation: number,
  road: OrderRoad,
): Promise<OrderBooking | undefined> {
  const outcome = await postOrderRecordWithRetry(record, generation, road);
  return outcome.kind === 'landed' ? outcome.booked : undefined;
}
