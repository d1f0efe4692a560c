import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { hydratePendingSpotTransfer } from '../../transfers/pendingSpotTransfer';
import { settleSpotTransfer } from '../../transfers/settleSpotTransfer';
import { SPOT_TRANSFER_RESOLVE_INTERVAL_MS } from '../../transfers/spotTransferLedger';
import { askUntilKnown } from './askUntilKnown';
import { fail } from './earnErrors';
import type { EarnRoad } from './earnRoad';
import { lookForAction } from './lendingLeg';
import { clearPendingEarnAction, hydratePendingEarnAction } from './pendingEarnAction';

/**
 * Finds out what became of an earlier action and of an earlier transfer, if their outcome is open.
 * Fails as long as it is: nothing new may be sent then.
 */
export async function settleEarlier(owner: OrderOwner, road: EarnRoad): Promise<void> {
  const { wallet } = owner;
  const unverified = fail(
    "Couldn't verify there is no unfinished Earn action on this device — please try again.",
  );
  const action = hydratePendingEarnAction(wallet, road.store).catch(unverified);
  const earlierAction = await still(owner, action);
  const transfer = hydratePendingSpotTransfer(wallet).catch(unverified);
  const earlierTransfer = await still(owner, transfer);

  if (earlierAction) {
    const look = () => lookForAction(wallet, earlierAction, road);
    await assertSettled(owner, road, 'Earn action', look);
    await still(owner, clearPendingEarnAction(wallet, road.store));
  }
  if (earlierTransfer) {
    const look = () => settleSpotTransfer(wallet, earlierTransfer);
    await assertSettled(owner, road, 'transfer', look);
  }
}

async function assertSettled(
  owner: OrderOwner,
  road: EarnRoad,
  what: string,
  look: () => ReturnType<typeof settleSpotTransfer>,
): Promise<void> {
  const asking = askUntilKnown(owner, road, SPOT_TRANSFER_RESOLVE_INTERVAL_MS, look);
  if ((await still(owner, asking)) !== 'unknown') return;
  throw new Error(
    `An earlier ${what} is still unconfirmed at the venue — nothing new was sent. Try again in a minute.`,
  );
}
