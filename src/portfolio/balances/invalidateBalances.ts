import { queryClient } from '@/core/cache/queryClient';
import { PORTFOLIO_KEY, queryKeys } from '@/core/cache/queryKeys';
import { clock } from '@/platform/clock';
import { bumpAccountVersion } from '@/venue/connection/connection';

/** Every cached read that depends on balances, beside the venue's live account. */
const BALANCE_QUERY_PREFIXES = [
  PORTFOLIO_KEY,
  queryKeys.positions,
  queryKeys.hyperliquidAccount,
  queryKeys.assetHistory,
  queryKeys.fillHistory,
  queryKeys.depositArrivals,
  queryKeys.points,
  queryKeys.spotUsdcTotal,
  queryKeys.earnUser,
];

let sweptAt = 0;

/** When balances were last refreshed, in epoch milliseconds; 0 before the first time. */
export const lastBalanceSweepAt = (): number => sweptAt;

/** For when money may have moved. Resolves when all that is shown was read again, or has failed. */
export async function invalidateBalances(): Promise<void> {
  sweptAt = clock.now();
  bumpAccountVersion();
  await Promise.all(
    BALANCE_QUERY_PREFIXES.map((queryKey) => queryClient.invalidateQueries({ queryKey })),
  );
}
