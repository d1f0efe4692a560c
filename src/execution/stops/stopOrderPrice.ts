import { worstPrice } from '@/signing/actions/worstPrice';

/**
 * The price that the order of a stop names: the worst at which it may fill.
 * @param side the position's
 */
export function stopOrderPrice(
  triggerPx: number,
  { side, isMarket = true }: { side: 'long' | 'short'; isMarket?: boolean },
): number {
  return isMarket ? worstPrice(triggerPx, side === 'short') : triggerPx;
}
