import type { SignedStops, SignedStopsAnswer } from '@contract/backend';
import type { OrderAction } from '@contract/venue';
import { api, VorloApiError } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { markLatency } from '@/core/reports/metrics';
import { isRelayTimeoutError, RelayTimeoutError } from '@/core/timers/deadlines';
import { isBuilderFeeRefusal, isNothingToReduce } from '@/i18n/venueReasons';
import { isOneOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { hlCoin } from '@/lib/venueCoin';
import { assertExecutionAllowed, POSTURE } from '@/settings/posture';
import { generateCloid } from '@/signing/actions/clientOrderId';
import { buildTriggerOrderAction } from '@/signing/actions/orderActions';
import { formatHlPrice, formatHlSize } from '@/signing/actions/venueNumber';
import { positionClosedError } from '../closing/positionClosed';
import { stopsIntentSurface, withExclusiveIntentSurface } from '../intents/intentSurface';
import { signableMarket } from '../markets/signableMarket';
import { resolveOrderBuilder } from '../order/resolveOrderBuilder';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { RelayRepeatedError, relaySignedOutcome } from '../posting/relaySignedOutcome';
import { ensureKey, type AgentSession } from '../session/agentSession';
import type { ExitOwner } from '../session/exitOwner';
import { still } from '../session/orderOwner';
import { assertNoUnseenBracketTriggers, type BracketKind } from './bracketTriggers';
import {
  closeNonce,
  closeUsedNonce,
  keepNonceOpen,
  loadOpenNonce,
  openNonceOf,
} from './openNonces';
import { stopOrderPrice } from './stopOrderPrice';
import { readOrdersBesideStops } from './venueStops';

export interface StopLeg {
  tpsl: BracketKind;
  triggerPx: string;
  /** False: a limit order at the trigger price. */
  isMarket?: boolean;
}

export interface SetStopsRequest {
  positionId: string;
  symbol: string;
  /** The position's. */
  side: 'long' | 'short';
  /** What the stops cover; "0" for the whole position, whatever its size is by then. */
  size: string;
  /** One of each kind at most. */
  legs: readonly StopLeg[];
  /** The user has accepted a stop beyond the liquidation price. */
  confirmBeyondLiq?: boolean;
  /** Who it was that confirmed. */
  owner?: ExitOwner;
}

/** Only "armed" means that all stops of a request are at the venue. */
export type SetStopsOutcome = SignedStopsAnswer;

/** Arms the take profit and the stop loss of a position. */
export const setStops = (
  request: SetStopsRequest,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<SetStopsOutcome> =>
  // A surface of their own: an order under way must not hold up protection.
  withExclusiveIntentSurface(
    session.owner,
    stopsIntentSurface(request.symbol),
    'TP/SL change',
    () => armStops(request, session, road),
  );

async function armStops(
  request: SetStopsRequest,
  session: AgentSession,
  road: OrderRoad,
): Promise<SetStopsOutcome> {
  const { symbol, side } = request;
  const { owner } = session;
  const finishSpan = markLatency('stops');
  const { assetId: assetIndex, szDecimals } = await still(owner, signableMarket(symbol));
  const size = stopsSize(request.size, szDecimals);
  await ensureKey(session);
  const orders = await readOrdersBesideStops(owner.wallet, symbol);
  assertNoUnseenBracketTriggers(orders, hlCoin(symbol), kindsOf(request), new Set());
  const market = `${owner.wallet.toLowerCase()} ${symbol}`;
  await loadOpenNonce(market, road);
  await closeUsedNonce(market, { user: owner.wallet, orders }, road);
  // Protection must not fail for a fee that the user has not approved, nor wait for one.
  const builder = await still(owner, resolveOrderBuilder(true));
  assertExecutionAllowed(POSTURE.exchangeUrl);

  /** As they were sent last. */
  let legs: VenueLeg[] = [];
  const send = async (nonce: number, orderBuilder = builder) => {
    legs = request.legs.map((leg) => venueLeg(leg, side, szDecimals));
    const action = buildTriggerOrderAction({
      assetIndex,
      isBuy: side === 'short',
      size,
      legs,
      builder: orderBuilder ?? undefined,
    });
    const signature = await still(owner, road.signAction(action, nonce));
    const signed = { action: action as unknown as OrderAction, nonce, signature };
    // An earlier request with it may still arrive, whatever this one comes to.
    const wasOpen = openNonceOf(market) === nonce;
    await keepNonceOpen(market, { nonce, cloids: legs.map(({ cloid }) => cloid) }, road);
    try {
      const outcome = await relayStops(request, legs, signed);
      if (!wasOpen || outcome.status !== 'confirm_required') await closeNonce(market, road);
      return outcome;
    } catch (error) {
      const isUsed = error instanceof RelayRepeatedError;
      if (isUsed || (!wasOpen && !isRelayTimeoutError(error))) await closeNonce(market, road);
      // Only the backend's word is a refusal: a request that was lost may have armed the stops.
      if (error instanceof VorloApiError) return error;
      throw error;
    }
  };

  try {
    const outcome = await submitWithAgent(
      {
        what: 'TP/SL',
        submit: () => send(openNonceOf(market) ?? road.nextNonce()),
        refusalOf: refusalIn,
        withoutBuilder: (answer) =>
          isBuilderFeeRefusal(refusalIn(answer) ?? '') ? () => send(road.nextNonce(), null) : null,
      },
      session,
    );
    if (outcome instanceof VorloApiError) {
      throw isNothingToReduce(outcome.message) ? positionClosedError() : outcome;
    }
    finishSpan('ack');
    return outcome;
  } catch (error) {
    if (!isRelayTimeoutError(error)) throw error;
    const outcome = await armedAtVenue(request, owner.wallet, legs);
    await closeNonce(market, road);
    return outcome;
  } finally {
    invalidate(queryKeys.positions, queryKeys.orders);
  }
}

const refusalIn = (answer: SetStopsOutcome | VorloApiError): string | null =>
  answer instanceof VorloApiError ? answer.message : null;

const kindsOf = ({ legs }: SetStopsRequest): ReadonlySet<BracketKind> =>
  new Set(legs.map(({ tpsl }) => tpsl));

type VenueLeg = ReturnType<typeof venueLeg>;

function venueLeg(
  { tpsl, triggerPx, isMarket = true }: StopLeg,
  side: SetStopsRequest['side'],
  szDecimals: number,
) {
  const trigger = Number(triggerPx);
  return {
    tpsl,
    isMarket,
    triggerPx: formatHlPrice(trigger, szDecimals),
    price: formatHlPrice(stopOrderPrice(trigger, { side, isMarket }), szDecimals),
    cloid: generateCloid(),
  };
}

/** To the venue "0" means the whole position: a part must never be rounded to it. */
function stopsSize(size: string, szDecimals: number): string {
  const text = formatHlSize(Number(size), szDecimals);
  if (text === '0' && Number(size) !== 0) {
    throw new Error('Order has zero size: this part of the position is too small for a stop.');
  }
  return text;
}

/** Throws a `RelayTimeoutError` when nobody knows whether the stops are armed. */
const relayStops = (
  { positionId, symbol, confirmBeyondLiq }: SetStopsRequest,
  legs: readonly VenueLeg[],
  signed: Pick<SignedStops, 'action' | 'nonce' | 'signature'>,
): Promise<SetStopsOutcome> =>
  relaySignedOutcome(async () => {
    const stopLoss = bodyLeg(legs, 'sl');
    const takeProfit = bodyLeg(legs, 'tp');
    const { data, error, response } = await api.POST('/v1/positions/{id}/stops-signed', {
      params: { path: { id: positionId } },
      body: {
        symbol,
        ...(stopLoss && { stopLoss }),
        ...(takeProfit && { takeProfit }),
        ...(confirmBeyondLiq && { confirmBeyondLiq }),
        ...signed,
      },
    });
    // The errors of a gateway may have a status too: stops are armed only by the backend's own word.
    const outcome = [data, error].find(isOutcome);
    return outcome ? { data: outcome } : { error: error ?? {}, response };
  });

const bodyLeg = (legs: readonly VenueLeg[], kind: BracketKind): SignedStops['stopLoss'] => {
  const leg = legs.find(({ tpsl }) => tpsl === kind);
  return leg && { triggerPx: leg.triggerPx, isMarket: leg.isMarket, clientOrderId: leg.cloid };
};

const isOutcome = (answer: unknown): answer is SetStopsOutcome =>
  isRecord(answer) && isOneOf('armed', 'confirm_required', 'partial')(answer.status);

/** After a lost answer the venue's own list tells whether all stops are there, or others. */
async function armedAtVenue(
  request: SetStopsRequest,
  user: string,
  legs: readonly VenueLeg[],
): Promise<SetStopsOutcome> {
  const { symbol } = request;
  const orders = await readOrdersBesideStops(user, symbol).catch(() => []);
  const oids = new Map(
    legs.map(({ tpsl, cloid }) => [
      tpsl,
      orders.find((order) => order.cloid?.toLowerCase() === cloid)?.oid,
    ]),
  );
  if ([...oids.values()].includes(undefined)) {
    // An earlier request has arrived after all.
    assertNoUnseenBracketTriggers(orders, hlCoin(symbol), kindsOf(request), new Set());
    throw new RelayTimeoutError();
  }
  return {
    status: 'armed',
    ...(oids.has('sl') && { stopLossOrderId: oids.get('sl') }),
    ...(oids.has('tp') && { takeProfitOrderId: oids.get('tp') }),
  };
}
