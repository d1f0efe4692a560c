import type { World } from '../world';
import { creditDeposits } from './arrivals';
import { landWithdrawals } from './withdrawals';

/** What happens by itself, without anybody asking: after every tick of the venue. */
export function advanceBackend(world: World) {
  for (const user of world.users.all()) {
    creditDeposits(world, user);
    landWithdrawals(world, user);
  }
}
