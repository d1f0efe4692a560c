import { errors } from '@/i18n/en/qel/errors';
import { isReducing, perpParamsOf } from '@/signing/actions/orderParams';
import { intentAssetClass } from '@/signing/actions/spotIntentParams';
import { readAmbiguousSettings } from '../intents/ambiguousSettings';
import {
  ORDER_TICKET_SURFACE,
  withExclusiveIntentSurface,
  withExclusiveSymbolOps,
} from '../intents/intentSurface';
import type { DurableOrderIntent } from '../intents/orderIntent';
import { getPendingIntent } from '../intents/pendingIntents';
import { resolvePendingIntent, type ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import { withMarginLockSoon } from '../margin/marginLock';
import { settlePendingMarginAdjustForOpen } from '../marginAdjust/settleMarginAdjust';
import type { VenueOrderResult } from '../outcome/orderResult';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { assertSignedIn, type OrderOwner } from '../session/orderOwner';
import { assertNoEarlierIntent, recheckIntent } from './earlierIntent';
import { makeOrderResigner, spotIntentOnPerpSurface } from './resigners';

/**
 * Settles the order that is open on the perpetual ticket. While its bytes may be sent again, nobody
 * changes the leverage or margin of its market.
 * @param heldSymbol the market whose surface the caller holds already
 */
export async function resolveTicketIntentGated(
  owner: OrderOwner,
  heldSymbol?: string,
  road: OrderRoad = orderRoad,
): Promise<ResolvedOrderIntent | null> {
  const resolve = () =>
    resolvePendingIntent(ORDER_TICKET_SURFACE, {
      resign: makeOrderResigner(owner, road),
      assertMayResend: makeOpenResubmitGate(owner),
      road,
    });
  const intent = getPendingIntent(ORDER_TICKET_SURFACE);
  if (intent && intentAssetClass(intent.params) === 'spot') throw spotIntentOnPerpSurface();
  if (!intent || isReducing(intent.params)) return resolve();
  const symbol = perpParamsOf(intent.params)?.symbol;
  if (!symbol) throw new Error(errors.orderWaitsForSetting);
  if (symbol === heldSymbol) return resolve();
  return withExclusiveSymbolOps(owner, symbol, resolve);
}

/** An opening order must not go out again under a leverage that nobody knows. */
const makeOpenResubmitGate =
  (owner: OrderOwner) =>
  async ({ user, params }: DurableOrderIntent): Promise<void> => {
    if (isReducing(params)) return;
    const settings = await readAmbiguousSettings(user).catch(() => {
      throw new Error(errors.orderWaitsForSetting);
    });
    assertSignedIn(owner);
    const symbol = perpParamsOf(params)?.symbol;
    if (!symbol || settings.some((setting) => setting.symbol === symbol)) {
      throw new Error(errors.orderWaitsForSetting);
    }
    await settlePendingMarginAdjustForOpen(owner, symbol);
  };

/** For the user who asks what became of the open order. Null when there was nothing to settle. */
export const recheckTicketIntent = (
  owner: OrderOwner,
  road: OrderRoad = orderRoad,
): Promise<VenueOrderResult | null> =>
  withExclusiveIntentSurface(owner, ORDER_TICKET_SURFACE, 'order', () =>
    recheckIntent(owner, () => resolveTicketIntentGated(owner, undefined, road), road),
  );

/**
 * For a flow that gives something up for its order: throws what would keep the order from being
 * placed. An earlier one that was open is settled by this.
 */
export const assertTicketFree = (owner: OrderOwner, road: OrderRoad = orderRoad): Promise<void> =>
  withExclusiveIntentSurface(owner, ORDER_TICKET_SURFACE, 'order', async () => {
    const resolve = () => resolveTicketIntentGated(owner, undefined, road);
    await assertNoEarlierIntent('Order', owner, resolve, road);
    // The order would wait for it, for as long as a wallet app leaves a question open.
    await withMarginLockSoon(owner, async () => {});
  });
