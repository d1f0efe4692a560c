import type { SignedOrderParams } from '@/signing/actions/orderParams';

/** The venue takes no price that lies further from the mark than this share of it. */
const FURTHEST_FROM_MARK = 0.8;

/**
 * What the venue would say to an order at this price; null when it would take it. Whoever
 * has to give up an order for a new one asks before.
 * @param mark 0 while it is not known
 */
export const farFromMarkError = (price: number, mark: number): Error | null =>
  mark > 0 && Math.abs(price - mark) > mark * FURTHEST_FROM_MARK
    ? new Error('The price is too far from the oracle — nothing was sent.')
    : null;

/** The venue refuses a stop only once its order has filled: the position would stand without it. */
export function assertStopsInReach(
  { tpsl = {} }: Pick<SignedOrderParams, 'tpsl'>,
  mark: number,
): void {
  for (const { limitPx } of Object.values(tpsl)) {
    const refusal = farFromMarkError(Number(limitPx), mark);
    if (refusal) throw refusal;
  }
}
