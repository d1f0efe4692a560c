import type { AccountSlot } from '../accountSlot';
import { EMPTY_ACCOUNT_SLOT } from '../accountSlot';
import type { LaneRead, SpotRead } from '../accountSnapshot';
import { marginForOrders, type DexAccount } from '../clearinghouse';
import type { AccountModeSnapshot } from '../mode/accountModes';
import { deriveAccountBalances, UNKNOWN_ACCOUNT_BALANCES, type AccountBalances } from './balances';

/** A user's account over the main dex and the builder dexes that a screen named. */
export interface UnifiedMarginState extends UnifiedFigures, AccountSlot {}

interface UnifiedFigures {
  main: DexAccount | null;
  /** The builder dexes that have answered. */
  byDex: Readonly<Record<string, DexAccount>>;
  // Sums over the dexes that have answered.
  totalAccountValue: number;
  totalMaintenanceMargin: number;
  totalWithdrawable: number;
  /** Every dex has answered. */
  ready: boolean;
  /** The last read of a dex failed. */
  error: boolean;
  /** By dex, the main one under "". */
  lanes: Lanes;
  balances: AccountBalances;
}

export type Lanes = Readonly<Record<string, LaneRead>>;

export const EMPTY_UNIFIED_MARGIN: UnifiedMarginState = {
  main: null,
  byDex: {},
  totalAccountValue: 0,
  totalMaintenanceMargin: 0,
  totalWithdrawable: 0,
  ready: false,
  error: false,
  lanes: {},
  balances: UNKNOWN_ACCOUNT_BALANCES,
  ...EMPTY_ACCOUNT_SLOT,
};

export function unifiedFigures(
  { mode, stale }: AccountModeSnapshot,
  dexes: readonly string[],
  lanes: Lanes,
  spot: SpotRead,
): UnifiedFigures {
  const reads = ['', ...dexes].map((dex) => lanes[dex]);
  const accounts = reads.flatMap((lane) => lane?.acct ?? []);
  const sum = (figure: (account: DexAccount) => number) =>
    accounts.reduce((total, account) => total + figure(account), 0);
  return {
    main: lanes['']?.acct ?? null,
    byDex: Object.fromEntries(
      accounts.filter(({ dex }) => dex !== '').map((account) => [account.dex, account]),
    ),
    totalAccountValue: sum(({ accountValue }) => accountValue),
    totalMaintenanceMargin: sum(({ maintenanceMargin }) => maintenanceMargin),
    totalWithdrawable: sum(({ withdrawable }) => withdrawable),
    ready: accounts.length === reads.length,
    error: reads.some((lane) => lane?.error),
    lanes,
    balances: deriveAccountBalances({ mode, modeStale: stale, lanes, laneList: dexes, spot }),
  };
}

/**
 * The same account for whoever wants to place an order on this dex, and not to withdraw.
 * @param isAlone nothing is moved there from other dexes for an order
 */
export function seenForOrders<Margin extends Pick<UnifiedFigures, 'lanes' | 'totalWithdrawable'>>(
  margin: Margin,
  dex: string,
  isAlone = false,
): Margin {
  const lane = margin.lanes[dex];
  if (!lane?.acct) return margin;
  const withdrawable = marginForOrders(lane.acct);
  const elsewhere = isAlone ? 0 : margin.totalWithdrawable - lane.acct.withdrawable;
  return {
    ...margin,
    totalWithdrawable: elsewhere + withdrawable,
    lanes: { ...margin.lanes, [dex]: { ...lane, acct: { ...lane.acct, withdrawable } } },
  };
}

/** While this holds, a screen out of sight still takes what comes. */
export const unifiedUnanswered = (
  { account, history }: UnifiedMarginState,
  showsHistory: boolean,
): boolean => !account || (showsHistory && !history);
