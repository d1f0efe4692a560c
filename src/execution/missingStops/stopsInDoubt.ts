import { perpParamsOf } from '@/signing/actions/orderParams';
import type { DurableOrderIntent } from '../intents/orderIntent';
import type { VenueOrderResult } from '../outcome/orderResult';
import type { MissingStop } from './missingStops';

/**
 * The take profit and stop loss that an order's position may be without: all that were sent, as the
 * warning names none. An order that rests has no position yet.
 */
export function stopsInDoubt(
  { user, params, at }: Pick<DurableOrderIntent, 'user' | 'params' | 'at'>,
  { status, warning }: VenueOrderResult,
): MissingStop[] {
  const order = perpParamsOf(params);
  if (!order?.tpsl || status !== 'filled' || !warning) return [];
  const { symbol, side, tpsl } = order;
  return (['tp', 'sl'] as const).flatMap((kind) => {
    const leg = tpsl[kind];
    return leg ? [{ user, symbol, side, kind, triggerPx: leg.triggerPx, at }] : [];
  });
}
