import type { DexAccount } from '../clearinghouse';
import type { AccountMode } from '../mode/accountMode';
import type { SpotUsdcBalance } from './spotBalances';

/** What a user owns, by the rules of their kind of account. In USDC; null where it cannot be told. */
export interface AccountBalances {
  model: AccountMode;
  /** The kind of account could not be read again. */
  modeStale: boolean;
  /** Every figure that this kind of account has is here. */
  ready: boolean;
  /** A read behind the figures failed: they are the last good ones. */
  stale: boolean;
  /** The figures are not verified. */
  provisional: boolean;
  /**
   * Standard: what the dexes would pay out. Unified: the spot USDC that is not on hold. The ceiling
   * of a withdrawal (`fetchUnifiedAvailable`) also takes off isolated margin: two figures on purpose.
   */
  available: number | null;
  equity: number | null;
  // Only a unified account has what follows.
  walletBalance: number | null;
  unrealized: number | null;
  spotUsdc: SpotUsdcBalance | null;
  /** Margin locked in isolated positions. */
  isolatedMargin: number | null;
}

type LaneFigure = Exclude<keyof DexAccount, 'dex'>;

interface Lane {
  acct: DexAccount | null;
  error: boolean;
}

interface BalanceInputs {
  mode: AccountMode;
  modeStale: boolean;
  /** By dex. */
  lanes: Readonly<Record<string, Lane | undefined>>;
  /** The builder dexes. */
  laneList: readonly string[];
  spot: { row: SpotUsdcBalance | null; error: boolean };
}

export const UNKNOWN_ACCOUNT_BALANCES: Readonly<AccountBalances> = Object.freeze({
  model: 'unknown',
  modeStale: false,
  ready: false,
  stale: false,
  provisional: false,
  available: null,
  equity: null,
  walletBalance: null,
  unrealized: null,
  spotUsdc: null,
  isolatedMargin: null,
});

export function deriveAccountBalances({
  mode,
  modeStale,
  lanes,
  laneList,
  spot,
}: BalanceInputs): AccountBalances {
  const reads = ['', ...laneList.filter(Boolean)].map((dex) => lanes[dex]);
  const accounts = reads.flatMap((lane) => lane?.acct ?? []);
  const isWhole = accounts.length === reads.length;
  const laneFailed = reads.some((lane) => lane?.error);
  const total = (figure: LaneFigure) => (isWhole ? sumOf(accounts, figure) : null);
  const common = { ...UNKNOWN_ACCOUNT_BALANCES, model: mode, modeStale };

  switch (mode) {
    case 'standard':
      return {
        ...common,
        ready: isWhole,
        stale: modeStale || laneFailed,
        available: total('withdrawable'),
        equity: total('accountValue'),
      };
    case 'unified':
      return {
        ...common,
        ready: isWhole && spot.row !== null,
        stale: modeStale || laneFailed || spot.error,
        available: spot.row && spot.row.total - spot.row.hold,
        equity: spot.row && spot.row.total,
        walletBalance: spot.row && spot.row.total,
        unrealized: total('unrealizedPnl'),
        spotUsdc: spot.row,
        isolatedMargin: total('isolatedMargin'),
      };
    case 'portfolio':
    case 'new':
      return { ...common, stale: modeStale || spot.error, spotUsdc: spot.row };
    case 'unknown':
      return { ...common, stale: modeStale };
  }
}

/** Null when one of the accounts does not have the figure. */
function sumOf(accounts: readonly DexAccount[], figure: LaneFigure): number | null {
  const sum = accounts.reduce((total, account) => total + Number(account[figure]), 0);
  return Number.isFinite(sum) ? sum : null;
}

interface TicketFigures {
  balances: AccountBalances;
  /** These three are the account reader's. */
  unifiedReady: boolean;
  unifiedError: boolean;
  totalWithdrawable: number;
  /** The backend's figure. */
  portfolioWithdrawable: number | null;
  /** That of the dex on which the order would go. */
  pairLaneWithdrawable: number | null;
}

/** What an order ticket shows as available, from the best source that has answered. */
export function ticketAvblFigures({
  balances,
  unifiedReady,
  unifiedError,
  totalWithdrawable,
  portfolioWithdrawable,
  pairLaneWithdrawable,
}: TicketFigures): { ready: boolean; avbl: number; stale: boolean } {
  if (balances.model !== 'standard') {
    const { available, stale, provisional } = balances;
    return { ready: available !== null, avbl: available ?? 0, stale: stale || provisional };
  }
  if (unifiedReady) return { ready: true, avbl: totalWithdrawable, stale: unifiedError };
  if (portfolioWithdrawable !== null) {
    return { ready: true, avbl: portfolioWithdrawable, stale: false };
  }
  // One dex of several: no more than a first idea.
  if (pairLaneWithdrawable !== null)
    return { ready: true, avbl: pairLaneWithdrawable, stale: true };
  return { ready: false, avbl: 0, stale: false };
}
