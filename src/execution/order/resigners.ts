import { queryClient } from '@/core/cache/queryClient';
import { errors } from '@/i18n/en/qel/errors';
import { UserError } from '@/i18n/userError';
import { perpParamsOf, spotParamsOf } from '@/signing/actions/orderParams';
import { intentAssetClass } from '@/signing/actions/spotIntentParams';
import { assertAssetClass, spotAssetId } from '@/signing/markets/assetClass';
import type { DurableOrderIntent } from '../intents/orderIntent';
import { assetClassMetaFrom, cachedMarketList, signableMarket } from '../markets/signableMarket';
import { fetchHyperliquidMarketsNow } from '../markets/venueMarketList';
import type { SignedAction } from '../posting/exchangeBody';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { assertSignedIn, type OrderOwner } from '../session/orderOwner';
import { perpOrderAction, signOrder, spotOrderAction } from './signOrder';

/*
 * Records of old versions hold no signed bytes. Once the venue has said that it does not know such
 * an order, it is signed anew under its old client order id.
 */

type Resign = (intent: DurableOrderIntent) => Promise<SignedAction>;

export const makeOrderResigner =
  (owner: OrderOwner, road: OrderRoad = orderRoad): Resign =>
  async ({ user, cloid, params }) => {
    assertOwnIntent(user, owner);
    if (intentAssetClass(params) === 'spot') throw spotIntentOnPerpSurface();
    const order = perpParamsOf(params);
    if (!order) throw new Error(errors.pendingOrderUnreadable);
    const list = await fetchHyperliquidMarketsNow(queryClient);
    const { assetId } = await signableMarket(order.symbol, list);
    assertSignedIn(owner);
    return signOrder(perpOrderAction(assetId, { ...order, clientOrderId: cloid }), road);
  };

/** The two tokens of a spot pair, as the venue lists them now. */
export type ResolveSpotPair = (
  pairIndex: number,
) => Promise<{ baseToken: number; quoteToken: number }>;

export const makeSpotOrderResigner =
  (owner: OrderOwner, resolveSpotPair: ResolveSpotPair, road: OrderRoad = orderRoad): Resign =>
  async ({ user, cloid, params }) => {
    assertOwnIntent(user, owner);
    const order = spotParamsOf(params);
    if (!order) {
      throw new Error("This pending Spot order's record is unreadable — nothing was signed.");
    }
    const { pairIndex, baseToken, quoteToken } = order;
    const pair = await resolveSpotPair(pairIndex);
    if (pair.baseToken !== baseToken || pair.quoteToken !== quoteToken) {
      throw new Error(
        `Spot pair ${pairIndex} changed since this order was signed — nothing was re-signed.`,
      );
    }
    assertSignedIn(owner);
    assertAssetClass(spotAssetId(pairIndex), 'spot', assetClassMetaFrom(cachedMarketList()));
    return signOrder(spotOrderAction({ ...order, clientOrderId: cloid }), road);
  };

function assertOwnIntent(user: string, owner: OrderOwner): void {
  if (user.toLowerCase() !== owner.wallet.toLowerCase()) {
    throw new Error(
      'This pending order belongs to a different account on this device — sign in with that account to resolve it.',
    );
  }
  assertSignedIn(owner);
}

export const spotIntentOnPerpSurface = (): UserError =>
  new UserError(
    'spotIntentOnPerpSurface',
    'A Spot order cannot be resolved through the Perps market list — nothing was signed.',
  );
