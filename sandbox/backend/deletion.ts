import type { Addr } from '@contract/notation';
import { Refusal } from '../server/reply';
import type { World } from '../world';
import { isOpen, isPaymentKnown } from './cardOrders';
import { hasRewards } from './referrals';
import type { BackendUser } from './users';
import { dexesOf, readVenue } from './venueClient';

/** An account goes only when nothing of its owner's is left at the venue, or on its way. */
export function checkDeletable(world: World, owner: BackendUser) {
  const isMoving =
    owner.arrivals.some(({ state }) => state !== 'credited') ||
    owner.cardOrders.some((order) => isOpen(order) && isPaymentKnown(order)) ||
    owner.withdrawals.some(({ row }) => row.state === 'submitted');
  if (isMoving) {
    throw new Refusal(409, 'ACCOUNT_RAILS_PENDING', 'Wait until your money has arrived.');
  }
  if (owner.wallet) checkVenueEmpty(world, owner.wallet);
  if (hasRewards(owner)) {
    throw new Refusal(409, 'ACCOUNT_HAS_REWARDS', 'Claim your rewards first.');
  }
}

function checkVenueEmpty(world: World, user: Addr) {
  const dexes = dexesOf(world);
  const lanes = dexes.map((dex) => readVenue(world, { type: 'clearinghouseState', user, dex }));
  if (lanes.some(({ assetPositions }) => assetPositions.length > 0)) {
    throw new Refusal(409, 'ACCOUNT_HAS_POSITIONS', 'Close your positions first.');
  }
  const isOrdering = dexes.some(
    (dex) => readVenue(world, { type: 'openOrders', user, dex }).length > 0,
  );
  if (isOrdering) {
    throw new Refusal(409, 'ACCOUNT_HAS_OPEN_ORDERS', 'Cancel your open orders first.');
  }
  const { balances } = readVenue(world, { type: 'spotClearinghouseState', user });
  const { tokenToState } = readVenue(world, { type: 'borrowLendUserState', user });
  const amounts = [
    ...lanes.map(({ marginSummary }) => marginSummary.accountValue),
    ...balances.map(({ total }) => total),
    ...tokenToState.map(([, { supply }]) => supply.value),
  ];
  if (amounts.some((amount) => Number(amount) > 0)) {
    throw new Refusal(409, 'ACCOUNT_HAS_BALANCE', 'Withdraw your balance first.');
  }
}
