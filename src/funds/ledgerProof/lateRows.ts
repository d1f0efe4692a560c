import type { LedgerUpdate } from '@/venue/history/ledger';
import { ledgerRowMatchesTransfer, SPOT_TRANSFER_STALE_MS } from './spotTransferLedger';

interface Confirmed {
  /** By the device's clock. */
  tapAt: number;
}

/**
 * Remembers what the venue has confirmed lately: its rows in the ledger may still be to come, and one
 * of them would pass for that of the next equal action.
 */
export function lateRows<Action extends Confirmed>(
  isRowOf: (row: LedgerUpdate, action: Action) => boolean,
) {
  const byWallet = new Map<string, Action[]>();
  const lately = (wallet: string, now: number) =>
    (byWallet.get(wallet) ?? []).filter(({ tapAt }) => now - tapAt < SPOT_TRANSFER_STALE_MS);
  return {
    expect(wallet: string, action: Action): void {
      byWallet.set(wallet, [...lately(wallet, action.tapAt), action]);
    },
    /** Answers whether a ledger shows the rows of all such actions. */
    areListed(wallet: string, now: number, isEqual: (action: Action) => boolean) {
      const equals = lately(wallet, now).filter(isEqual);
      return (rows: readonly LedgerUpdate[]): boolean =>
        equals.every((action) => rows.some((row) => isRowOf(row, action)));
    },
  };
}

/** Of the transfers that the user has made, from the sheet or to lend. */
export const confirmedTransfers = lateRows(ledgerRowMatchesTransfer);
