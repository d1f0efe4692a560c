import type { EarnProgress } from '@/funds/earn/action/earnProgress';
import type { EarnAccount } from '@/funds/earn/figures/useEarnAccount';
import type { AccountSnapshot } from '@/venue/account/accountSnapshot';

/**
 * What is lent, in USDC, as far as it fits a snapshot of the account. Null from the start of an Earn
 * action until both were read after its end, and the balances also after the way back to Perps: money
 * on its way would count twice, or not at all. The same holds for USDC that the user moves.
 * @param moveShownFrom the balances have to be read from then on
 */
export function lentBeside(
  snapshot: Pick<AccountSnapshot, 'moneyAsked'> | null,
  { supplied, dataUpdatedAt }: Pick<EarnAccount, 'supplied' | 'dataUpdatedAt'>,
  progress: Pick<EarnProgress, 'settledAt' | 'returnedAt'> | null,
  moveShownFrom = 0,
): number | null {
  if (snapshot && snapshot.moneyAsked < moveShownFrom) return null;
  if (!progress || !snapshot) return supplied;
  const { settledAt = Infinity, returnedAt = settledAt } = progress;
  const isOver = dataUpdatedAt >= settledAt && snapshot.moneyAsked >= returnedAt;
  return isOver ? supplied : null;
}
