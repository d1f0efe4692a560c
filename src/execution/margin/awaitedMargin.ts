import type { InfoReadOptions } from '@/venue/connection/infoReads';
import { fetchAssetLeverage, fetchFrontendOpenOrders } from '@/venue/userAccount';
import { fetchTwapNeeds } from './twapMargin';

/** The margin that open orders of a dex may still take, in USDC: the venue sets none aside for them. */
export async function awaitedMargin(
  wallet: string,
  dex: string,
  options?: InfoReadOptions,
): Promise<number> {
  const [open, twaps] = await Promise.all([
    fetchFrontendOpenOrders(wallet, dex, options),
    fetchTwapNeeds(wallet, [dex], options),
  ]);
  const worthByCoin = new Map<string, number>();
  for (const { coin, reduceOnly, sz, limitPx, triggerPx } of open) {
    if (reduceOnly) continue;
    const px = Math.max(Number(limitPx), Number(triggerPx));
    // Of a kind of order that names no price nobody can tell.
    const worth = px > 0 ? Number(sz) * px : Number.POSITIVE_INFINITY;
    worthByCoin.set(coin, (worthByCoin.get(coin) ?? 0) + worth);
  }
  const resting = await Promise.all(
    [...worthByCoin].map(async ([coin, worth]) => {
      const { value: leverage } = await fetchAssetLeverage(wallet, coin, options);
      return worth / leverage;
    }),
  );
  return [...resting, ...twaps.map(({ usdc }) => usdc)].reduce((sum, usdc) => sum + usdc, 0);
}
