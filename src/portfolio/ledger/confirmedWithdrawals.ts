import type { Withdrawal } from '@contract/backend';
import type { AssetHistory } from './mergeAssetHistory';
import { WITHDRAW_LABEL, type AssetHistoryRow } from './perpLedgerRows';

const MATCH_WINDOW_MS = 900_000;
/** In millionths of a USDC: the backend and the venue round differently. */
const MATCH_TOLERANCE = 5000;

/**
 * Which withdrawals that the backend still calls submitted stand in the venue's ledger already.
 * A row of the ledger confirms one withdrawal at most.
 */
export function venueConfirmedWithdrawalIds(
  history: Pick<AssetHistory, 'rows'> | readonly AssetHistoryRow[],
  withdrawals: readonly Pick<Withdrawal, 'withdrawalId' | 'state' | 'createdAt' | 'amountUsdc'>[],
  windowMs = MATCH_WINDOW_MS,
): Set<string> {
  const rows = 'rows' in history ? history.rows : history;
  const left = rows.filter(({ kind, label }) => kind === 'transfer' && label === WITHDRAW_LABEL);
  const submitted = withdrawals
    .filter(({ state }) => state === 'submitted')
    .map(({ withdrawalId, createdAt, amountUsdc }) => ({
      withdrawalId,
      at: Date.parse(createdAt),
      amount: Number(amountUsdc),
    }))
    .filter(({ at, amount }) => Number.isFinite(at) && amount > 0)
    .sort((one, other) => one.at - other.at);

  const confirmed = new Set<string>();
  for (const { withdrawalId, at, amount } of submitted) {
    const match = left.findIndex(
      (row) =>
        Math.abs(Math.round((Math.abs(row.amount) - amount) * 1e6)) < MATCH_TOLERANCE &&
        Math.abs(row.time - at) <= windowMs,
    );
    if (match < 0) continue;
    left.splice(match, 1);
    confirmed.add(withdrawalId);
  }
  return confirmed;
}
