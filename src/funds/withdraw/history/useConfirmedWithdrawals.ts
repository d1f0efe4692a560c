import type { Withdrawal } from '@contract/backend';
import { useAuth } from '@/auth/authContext';
import { venueConfirmedWithdrawalIds } from '@/portfolio/ledger/confirmedWithdrawals';
import { useAssetHistory } from '@/portfolio/ledger/useAssetHistory';
import { networkOf } from './withdrawalDetail';

const NONE: ReadonlySet<string> = new Set();

/** The ids of those that the venue has let go, and that are still on their way over the bridge. */
export function useConfirmedWithdrawals(rows: readonly Withdrawal[]): ReadonlySet<string> {
  const { status, walletAddress } = useAuth();
  // A send of the same amount would else arrive "on Arbitrum One".
  const open = rows.filter((row) => row.state === 'submitted' && networkOf(row) === 'arbitrum');
  const isAsked = status === 'authenticated' && open.length > 0;
  const { data: history } = useAssetHistory(isAsked ? walletAddress : null);
  return isAsked && history ? venueConfirmedWithdrawalIds(history, open) : NONE;
}
