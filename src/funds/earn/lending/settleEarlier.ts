import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { errors } from '@/i18n/en/qel/errors';
import { askUntilKnown } from '../../ledgerProof/askUntilKnown';
import { judgeEarnAction, usdcLeftInSpot } from '../../ledgerProof/earnLedger';
import {
  clearPendingEarnAction,
  hydratePendingEarnAction,
} from '../../ledgerProof/pendingEarnAction';
import { hydratePendingSpotTransfer } from '../../ledgerProof/pendingSpotTransfer';
import {
  ledgerResolveStartTime,
  SPOT_TRANSFER_RESOLVE_INTERVAL_MS,
} from '../../ledgerProof/spotTransferLedger';
import { settleSpotTransfer } from '../../transfers/settleSpotTransfer';
import { noteLeftInSpot } from '../../transfers/spotReturn';
import { fail } from './earnErrors';
import type { EarnRoad } from './earnRoad';
import type { Loan } from './lendingLeg';

/**
 * Finds out what became of an earlier action and of an earlier transfer, if their outcome is open.
 * Fails as long as it is: nothing new may be sent then. Fails once too when the earlier action was
 * carried out and the next one is the same: whoever tries again wants it once.
 */
export async function settleEarlier(owner: OrderOwner, next: Loan, road: EarnRoad): Promise<void> {
  const { wallet } = owner;
  const unverified = fail(errors.earlierEarnUnread);
  const action = hydratePendingEarnAction(wallet, road.store).catch(unverified);
  const earlierAction = await still(owner, action);
  const transfer = hydratePendingSpotTransfer(wallet).catch(unverified);
  const earlierTransfer = await still(owner, transfer);
  const readSpot = () => still(owner, road.spotUsdc(wallet).catch(fail(errors.balancesUnread)));

  if (earlierAction) {
    let left = 0;
    const look = async () => {
      const walk = await road.walkLedger(wallet, ledgerResolveStartTime(earlierAction));
      left = usdcLeftInSpot(earlierAction, walk);
      return judgeEarnAction(earlierAction, walk);
    };
    const verdict = await assertSettled(owner, road, errors.earlierEarnUnconfirmed, look);
    if (left > 0) {
      const { total } = await readSpot();
      await still(owner, noteLeftInSpot(wallet, left, total));
    }
    await still(owner, clearPendingEarnAction(wallet, road.store));
    const isSame =
      earlierAction.operation === next.operation && earlierAction.amount === next.amount;
    if (verdict === 'moved' && isSame) throw new Error(errors.earlierEarnApplied);
  }
  if (earlierTransfer) {
    const look = () => settleSpotTransfer(wallet, earlierTransfer);
    // First, for once the transfer is settled its record is gone.
    const { total } = await readSpot();
    const verdict = await assertSettled(owner, road, errors.earlierTransferUnconfirmed, look);
    if (verdict === 'moved' && earlierTransfer.forEarn) {
      await still(owner, noteLeftInSpot(wallet, Number(earlierTransfer.amount), total));
    }
  }
}

async function assertSettled(
  owner: OrderOwner,
  road: EarnRoad,
  unconfirmed: string,
  look: () => ReturnType<typeof settleSpotTransfer>,
): Promise<'moved' | 'not-moved'> {
  const asking = askUntilKnown(owner, road, SPOT_TRANSFER_RESOLVE_INTERVAL_MS, look);
  const verdict = await still(owner, asking);
  if (verdict !== 'unknown') return verdict;
  throw new Error(unconfirmed);
}
