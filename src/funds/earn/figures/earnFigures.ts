import { truncateUsdc } from '@/lib/usdcAmount';
import { USDC_TOKEN_INDEX, venueDecimal } from '@/lib/venueCoin';
import type { BorrowLendReserve, BorrowLendUserState } from '@/venue/account/balances/borrowLend';
import type { LedgerUpdate } from '@/venue/history/ledger';

/** USDC that was lent or taken back. */
export interface EarnFlow {
  /** Epoch milliseconds. */
  time: number;
  hash: string;
  operation: 'supply' | 'withdraw';
  amount: number;
  /** The part of the amount that is interest. */
  interestAmount: number;
}

export interface EarnFlows {
  /** The newest first. */
  rows: readonly EarnFlow[];
  /** False: there are more. */
  complete: boolean;
}

export const usdcReserve = (
  reserves: readonly BorrowLendReserve[] | undefined,
): BorrowLendReserve | undefined => reserves?.find(({ token }) => token === USDC_TOKEN_INDEX);

const usdcLent = (state: BorrowLendUserState | undefined) =>
  state?.tokens.find(({ token }) => token === USDC_TOKEN_INDEX);

/** What the user has lent, with its interest. */
export const suppliedUsdc = (state: BorrowLendUserState | undefined): number =>
  usdcLent(state)?.supplyValue ?? 0;

/** The interest that was not taken back yet. */
export function earnedUsdc(state: BorrowLendUserState | undefined): number {
  const { supplyValue = 0, supplyBasis = 0 } = usdcLent(state) ?? {};
  return Math.max(0, supplyValue - supplyBasis);
}

/** All interest there ever was; null while a part of it is not known. */
export function totalEarnedUsdc(
  state: BorrowLendUserState | undefined,
  flows: EarnFlows | undefined,
): number | null {
  if (!state || !flows?.complete) return null;
  const taken = flows.rows.filter(({ operation }) => operation === 'withdraw');
  return taken.reduce((sum, { interestAmount }) => sum + interestAmount, earnedUsdc(state));
}

export function estDailyEarnings(amount: number, yearlyRate: number): number {
  const isSomething = Number.isFinite(amount) && amount > 0 && yearlyRate > 0;
  return isSomething && Number.isFinite(yearlyRate) ? (amount * yearlyRate) / 365 : 0;
}

/** What the box can hold: whole cents, and never more than there is. */
export const wholeCents = (usdc: number): string => truncateUsdc(usdc, 2);

/** Whether nothing but the fraction of a cent would stay, which the box cannot hold. */
export const isRedeemAll = (amount: number, redeemable: number): boolean =>
  Number.isFinite(amount) && redeemable > 0 && amount >= Number(wholeCents(redeemable)) - 1e-9;

export const earnFlowsOf = (rows: readonly LedgerUpdate[]): EarnFlow[] =>
  rows.flatMap(earnFlowOf).sort((a, b) => b.time - a.time);

function earnFlowOf({ time, hash, delta }: LedgerUpdate): EarnFlow[] {
  const { type, token, operation, interestAmount } = delta;
  const amount = venueDecimal(delta.amount);
  if (type !== 'borrowLend' || token !== 'USDC' || amount === null) return [];
  if (operation !== 'supply' && operation !== 'withdraw') return [];
  return [{ time, hash, operation, amount, interestAmount: venueDecimal(interestAmount) ?? 0 }];
}
