import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import { fetchDexAccount } from '@/venue/userAccount';
import { isVenueResponseLoss } from '../posting/venueErrors';
import type { MarginSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import { isMarginLeaving } from './activeMarginDex';
import { awaitedMargin } from './awaitedMargin';
import { readBroughtMargin, settleBroughtMargin } from './broughtMargin';
import { DexTransferRejectedError, postDexTransfer, signDexTransfer } from './dexTransfer';
import { isMarginQuiet } from './isMarginQuiet';
import { laneRoutingAllowed } from './laneReads';
import { withMarginLock } from './marginLock';
import { planReturn, type BroughtMargin, type MarginMove } from './marginPlan';
import { isReturnDue, noteAwaitedMargin } from './returnPause';

/** The positions beside it move with the market while the wallet signs. */
const SAME_SHARE = 0.98;

/**
 * Takes back what orders have brought to a lane and not taken: they were refused, hardly filled or
 * cancelled. It would be missing behind the positions on the lane from which it came. Nothing goes
 * while an order may still arrive at the venue.
 */
export async function returnMargin(session: MarginSession): Promise<void> {
  const { owner } = session;
  const { wallet } = owner;
  if (!isReturnDue()) return;
  const all = (await readBroughtMargin(wallet)).filter(mayGo);
  if (all.length === 0 || !(await isMarginQuiet(wallet))) return;
  if (!(await laneRoutingAllowed(wallet))) return;
  // Each goes alone: the venue may not know its dex any more.
  for (const brought of all) {
    await returnBrought(session, brought).catch((error: unknown) => {
      // It would be refused again, every few seconds, or go twice: the first may still arrive.
      const isToWait = error instanceof DexTransferRejectedError || isVenueResponseLoss(error);
      if (isToWait && owner.isSignedIn()) noteAwaitedMargin();
    });
  }
}

async function returnBrought(session: MarginSession, brought: BroughtMargin): Promise<void> {
  const { owner } = session;
  const { wallet } = owner;
  const { move, isAwaited } = await lookAfter(wallet, brought);
  const transfer = move && (await signDexTransfer(session, move));
  await withMarginLock(owner, async () => {
    if (transfer) {
      const { move: now } = await lookAfter(wallet, brought);
      if (!now || Number(now.amount) < SAME_SHARE * Number(transfer.move.amount)) return;
    }
    // An order may have come in between, or wait for its turn by now, and need it.
    if (!(await isMarginQuiet(wallet)) || !mayGo(brought)) return;
    if (transfer) await postDexTransfer(owner, transfer);
    const left = isAwaited ? brought.usdc - Number(move?.amount ?? 0) : 0;
    await still(owner, settleBroughtMargin(wallet, brought, left));
    if (isAwaited) noteAwaitedMargin();
  });
}

/** What an order took home from a builder dex waits while its owner is about to take money out. */
const mayGo = ({ direction }: BroughtMargin): boolean =>
  direction === 'to_dex' || !isMarginLeaving();

interface Look {
  move: MarginMove | null;
  /** Open orders may take more of it, or leave it. */
  isAwaited: boolean;
}

const NOTHING_LEFT: Look = { move: null, isAwaited: false };

async function lookAfter(wallet: string, brought: BroughtMargin): Promise<Look> {
  const { dex, direction } = brought;
  const isAtHome = direction === 'from_dex';
  const lane = await fetchDexAccount(wallet, isAtHome ? '' : dex, LIVE_ACCOUNT_READ);
  // Most orders take it all: then nobody has to count the open ones.
  if (!planReturn(brought, lane)) return NOTHING_LEFT;
  if (isAtHome && !(await isMarginNeeded(wallet, dex))) return NOTHING_LEFT;
  const awaited = await awaitedMargin(wallet, lane.dex, LIVE_ACCOUNT_READ);
  return { move: planReturn(brought, lane, awaited), isAwaited: awaited > 0 };
}

/** Whether positions stand on a dex, or open orders may fill there. */
const isMarginNeeded = async (wallet: string, dex: string): Promise<boolean> =>
  (await fetchDexAccount(wallet, dex, LIVE_ACCOUNT_READ)).positions > 0 ||
  (await awaitedMargin(wallet, dex, LIVE_ACCOUNT_READ)) > 0;
