import type { EarnAccount } from '@/funds/earn/figures/useEarnAccount';
import type { HeroTotal } from '@/portfolio/account/heroTotal';
import type { AccountSpot } from '@/portfolio/account/useAccountSpot';
import { asRead, type QueryRead } from '@/ui/loading/loadPhase';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';

/** The load behind the total, and behind all figures of the account. */
export function accountLoad(
  margin: UnifiedMargin,
  spot: AccountSpot,
  earn: Pick<EarnAccount, 'supplied' | 'isError' | 'refetch'>,
  { total, held }: HeroTotal,
): QueryRead<number> {
  const isEarnUnread = earn.supplied === null && earn.isError;
  const isStuck =
    total === null &&
    (hasNoBalances(margin) || (margin.account !== null && (spot.failed || isEarnUnread)));
  return asRead({
    data: total,
    loading: total === null && !isStuck,
    error: isStuck || held,
    retry() {
      margin.retry();
      if (spot.failed || spot.held) spot.retry();
      if (earn.isError) earn.refetch();
    },
  });
}

/** They could not be read. */
function hasNoBalances({ account, balances, error, ready }: UnifiedMargin): boolean {
  if (account) return false;
  const isUnread = error && !ready;
  switch (balances.model) {
    case 'unknown':
      return balances.modeStale || balances.stale || isUnread;
    case 'unified':
      return isUnread || (balances.spotUsdc === null && balances.stale);
    default:
      return isUnread;
  }
}
