import type { World } from '../world';
import { watchPrices } from './alertPrices';
import { creditDeposits } from './arrivals';
import { deliverPurchases } from './cardOrders';
import { payRewards } from './referrals';
import { noteTrades } from './tradeNotifications';
import { landWithdrawals } from './withdrawals';

/** What happens by itself, without anybody asking: after every tick of the venue. */
export function advanceBackend(world: World) {
  for (const user of world.users.all()) {
    noteTrades(world, user);
    deliverPurchases(world, user);
    creditDeposits(world, user);
    landWithdrawals(world, user);
    payRewards(world, user);
    watchPrices(world, user);
  }
}
