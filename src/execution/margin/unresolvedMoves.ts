import { UserError } from '@/i18n/userError';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { orderRoad } from '../posting/orderRoad';
import { cashShowsMove } from './laneShowsMove';
import { laneCashBasis } from './marginPlan';

export const UNRESOLVED_LANE_MOVE_HOLD_MS = 60_000;

interface UnresolvedLaneMove {
  usdc: number;
  at: number;
  /** Of the lane before the move; null when unknown. */
  cashBefore: number | null;
}

/** Moves onto a lane that the venue has not shown yet, by lane. */
const moves = new Map<string, UnresolvedLaneMove>();

const laneMoveKey = (wallet: string, dex: string): string => `${wallet.toLowerCase()}:${dex}`;

/** @param before the lane as it was before the move */
export function noteUnresolvedMove(wallet: string, before: DexAccount, usdc: number): void {
  const move = { usdc, at: orderRoad.now(), cashBefore: laneCashBasis(before) };
  moves.set(laneMoveKey(wallet, before.dex), move);
}

export const forgetUnresolvedMove = (wallet: string, dex: string): void =>
  void moves.delete(laneMoveKey(wallet, dex));

/**
 * Forgets the last move onto a lane once it is seen there, or can hardly come any more. Has to see
 * the lane before each order: a position that is opened with the money hides that it has come.
 */
export function settleUnresolvedMove(wallet: string, lane: DexAccount): void {
  const move = moves.get(laneMoveKey(wallet, lane.dex));
  if (!move) return;
  const isOver = orderRoad.now() - move.at >= UNRESOLVED_LANE_MOVE_HOLD_MS;
  if (isOver || cashShowsMove(move.cashBefore, lane, move.usdc)) {
    forgetUnresolvedMove(wallet, lane.dex);
  }
}

/** A second move onto a lane waits until the first is settled. */
export function assertNoUnresolvedMove(wallet: string, lane: DexAccount): void {
  settleUnresolvedMove(wallet, lane);
  const move = moves.get(laneMoveKey(wallet, lane.dex));
  if (!move) return;
  const amount = move.usdc.toFixed(2);
  throw new UserError(
    'marginMoveUnconfirmed',
    `A transfer of ${amount} USDC to this market's account from a moment ago is still unconfirmed — nothing was changed. Try again in a minute.`,
    { amount },
  );
}
