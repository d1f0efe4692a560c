import { createSequence, type InSequence } from '@/core/inSequence';
import { ORDER_PREP_DEADLINE_MS } from '@/core/timers/deadlines';
import { withPreparationDeadline } from '@/core/timers/preparation';
import { IntentSurfaceBusyError } from '../posting/venueErrors';
import type { OrderOwner } from '../session/orderOwner';
import { noteMarginActivity } from './marginActivity';

/** By wallet in lower case: the margin of one is none of another's. */
const locks = new Map<string, InSequence>();

/**
 * Runs the task when all earlier ones of this wallet have ended. Whoever moves margin or signs an
 * order holds the lock, so that nobody spends the same margin twice. It is the only lock that waits,
 * and so the last to be taken: a task that takes it again waits for itself.
 */
export function withMarginLock<Result>(
  owner: Pick<OrderOwner, 'wallet'>,
  task: () => Promise<Result>,
): Promise<Result> {
  const wallet = owner.wallet.toLowerCase();
  const lock = locks.get(wallet) ?? createSequence();
  locks.set(wallet, lock);
  return lock(task);
}

/**
 * The same for a new order, which is refused when its turn takes too long: a wallet app may hold the
 * lock for two minutes, and the market is another one by then.
 */
export async function withMarginLockSoon<Result>(
  owner: Pick<OrderOwner, 'wallet'>,
  task: () => Promise<Result>,
): Promise<Result> {
  // Whoever takes margin home in the background may hold the lock, and leaves it where it is.
  noteMarginActivity();
  let hasBegun = false;
  return withPreparationDeadline(ORDER_PREP_DEADLINE_MS, ({ enterSigning }) =>
    withMarginLock(owner, async () => {
      enterSigning();
      hasBegun = true;
      return task();
    }),
  ).catch((error: unknown) => {
    throw hasBegun ? error : new IntentSurfaceBusyError();
  });
}
