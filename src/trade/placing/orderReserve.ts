import { marginAfter, planMarginMoves } from '@/execution/margin/marginPlan';
import { priceReserve } from '@/venue/account/balances/priceReserve';
import { missingMargin, type DexAccount } from '@/venue/account/clearinghouse';

interface Funds {
  /** What the ticket shows as available, in USDC. */
  avbl: number;
  /** It is the sum of what each dex has, and an order on one of them needs it there. */
  isSpread: boolean;
  lanes: readonly DexAccount[];
}

/**
 * How much an order for all that is available leaves behind, in USDC. The venue reckons with prices of
 * its own, a moment later: for the last cent it would refuse two of five orders.
 * @param dex of the order; "" is the main one
 */
export function orderReserve(dex: string, { avbl, isSpread, lanes }: Funds): number {
  const openValue = lanes.reduce((sum, { crossNtlPos = 0 }) => sum + crossNtlPos, 0);
  const own = lanes.find((lane) => lane.dex === dex);
  const arriving = marginAfter(own?.withdrawable ?? 0, planMarginMoves(dex, avbl, lanes));
  const reachable = arriving - (own ? missingMargin(own) : 0);
  const outOfReach = isSpread ? Math.max(0, avbl - reachable) : 0;
  return outOfReach + priceReserve(avbl, avbl + openValue);
}
