import { buildOrderAction } from '@/signing/actions/orderActions';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import type { VenueAction } from '@/signing/actions/venueAction';
import { spotAssetId } from '@/signing/markets/assetClass';
import type { SignedAction } from '../posting/exchangeBody';
import { ORDER_EXPIRES_AFTER_MS } from '../posting/nonce';
import type { OrderRoad } from '../posting/orderRoad';

export const perpOrderAction = (
  assetIndex: number,
  { side, clientOrderId: cloid, ...order }: SignedOrderParams,
): VenueAction => buildOrderAction({ ...order, assetIndex, isBuy: side === 'long', cloid });

export const spotOrderAction = ({
  pairIndex,
  side,
  price,
  size,
  tif,
  clientOrderId: cloid,
  builder,
}: SpotIntentParams): VenueAction =>
  buildOrderAction({
    assetIndex: spotAssetId(pairIndex),
    isBuy: side === 'buy',
    price,
    size,
    reduceOnly: false,
    tif,
    cloid,
    builder,
  });

/** With an end: after it a lost order can be known to be dead. */
export async function signOrder(
  action: VenueAction,
  { nextNonce, signAction }: Pick<OrderRoad, 'nextNonce' | 'signAction'>,
): Promise<SignedAction & { expiresAfter: number }> {
  const nonce = nextNonce();
  const expiresAfter = nonce + ORDER_EXPIRES_AFTER_MS;
  return { action, nonce, signature: await signAction(action, nonce, expiresAfter), expiresAfter };
}
