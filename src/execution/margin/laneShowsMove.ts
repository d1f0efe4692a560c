import type { DexAccount } from '@/venue/account/clearinghouse';
import { fetchDexAccount } from '@/venue/userAccount';
import { orderRoad } from '../posting/orderRoad';
import { laneCashBasis } from './marginPlan';

export const MARGIN_VISIBILITY_POLL = { intervalMs: 500, attempts: 12 };
export const MARGIN_VISIBILITY_READ_DEADLINE_MS = 3000;

/** The venue's figures may be off by so much from what was moved. */
const TOLERANCE_USDC = 0.01;

/** Tells by a later reading of a lane whether so much USDC has come. */
export type ShowsMove = (before: DexAccount, later: DexAccount, usdc: number) => boolean;

/** Reads the lane until it shows the money, or for some seconds. */
export async function laneShowsMove(
  wallet: string,
  before: DexAccount,
  usdc: number,
  showsMove: ShowsMove,
): Promise<boolean> {
  const { intervalMs, attempts } = MARGIN_VISIBILITY_POLL;
  const deadlineMs = MARGIN_VISIBILITY_READ_DEADLINE_MS;
  for (let attempt = 0; attempt <= attempts; attempt++) {
    if (attempt > 0) await orderRoad.wait(intervalMs);
    const later = await fetchDexAccount(wallet, before.dex, { deadlineMs }).catch(() => null);
    if (later && showsMove(before, later, usdc)) return true;
  }
  return false;
}

/** By the free margin or by the cash: a position in a falling market eats up the first alone. */
export const freeMarginShowsMove: ShowsMove = (before, later, usdc) =>
  later.withdrawable >= before.withdrawable + usdc - TOLERANCE_USDC ||
  cashShowsMove(laneCashBasis(before), later, usdc);

/** By the cash, or, where the venue does not tell it, roughly by what the account is worth. */
export const accountShowsMove: ShowsMove = (before, later, usdc) => {
  const cashBefore = laneCashBasis(before);
  if (cashBefore !== null && laneCashBasis(later) !== null) {
    return cashShowsMove(cashBefore, later, usdc);
  }
  const tolerance = Math.max(TOLERANCE_USDC, 0.05 * usdc);
  return later.accountValue >= before.accountValue + usdc - tolerance;
};

/** False while the cash before or after is not known. */
export function cashShowsMove(cashBefore: number | null, later: DexAccount, usdc: number): boolean {
  const cash = laneCashBasis(later);
  return cashBefore !== null && cash !== null && cash >= cashBefore + usdc - TOLERANCE_USDC;
}
