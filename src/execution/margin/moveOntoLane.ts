import type { PreparationContext } from '@/core/timers/preparation';
import { UserError } from '@/i18n/userError';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { isVenueResponseLoss } from '../posting/venueErrors';
import type { MarginSession } from '../session/agentSession';
import type { OrderOwner } from '../session/orderOwner';
import { postDexTransfer, signDexTransfer, type SignedDexTransfer } from './dexTransfer';
import { laneShowsMove, type ShowsMove } from './laneShowsMove';
import { noteMarginActivity } from './marginActivity';
import type { MarginMove } from './marginPlan';
import { forgetUnresolvedMove, noteUnresolvedMove } from './unresolvedMoves';

/** All are signed before one is sent: until then a failure means that nothing has moved. */
export async function signMoves(
  session: MarginSession,
  moves: readonly MarginMove[],
  preparation: PreparationContext,
): Promise<SignedDexTransfer[]> {
  const transfers: SignedDexTransfer[] = [];
  for (const move of moves) transfers.push(await signDexTransfer(session, move, preparation));
  return transfers;
}

/**
 * Moves margin onto a lane and waits until the venue shows it there. Fails when a transfer is refused,
 * and when nobody knows whether all have come.
 * @param lane as it was read just now
 */
export async function moveOntoLane(
  owner: OrderOwner,
  lane: DexAccount,
  transfers: readonly SignedDexTransfer[],
  showsMove: ShowsMove,
): Promise<{ usdc: number; isShown: boolean }> {
  const { moved, unconfirmed } = await postInTurn(owner, transfers);
  const usdc = moved + unconfirmed;
  if (await laneShowsMove(owner.wallet, lane, usdc, showsMove)) {
    forgetUnresolvedMove(owner.wallet, lane.dex);
    return { usdc, isShown: true };
  }
  noteUnresolvedMove(owner.wallet, lane, usdc);
  if (unconfirmed === 0) return { usdc, isShown: false };
  const amount = usdc.toFixed(2);
  throw new UserError(
    'laneTransferUnconfirmed',
    `The transfer of ${amount} USDC to this market's account wasn't confirmed and may still go through — nothing else was changed. Check your balance before trying again.`,
    { amount },
  );
}

/** Stops at a transfer whose answer is lost: what has come by then is for the venue to judge. */
async function postInTurn(
  owner: OrderOwner,
  transfers: readonly SignedDexTransfer[],
): Promise<{ moved: number; unconfirmed: number }> {
  let moved = 0;
  for (const transfer of transfers) {
    const amount = Number(transfer.move.amount);
    noteMarginActivity();
    try {
      await postDexTransfer(owner, transfer);
    } catch (error) {
      if (isVenueResponseLoss(error)) return { moved, unconfirmed: amount };
      throw error;
    }
    moved += amount;
  }
  return { moved, unconfirmed: 0 };
}
