import { createSequence, type InSequence } from '@/core/inSequence';
import type { OrderOwner } from '../session/orderOwner';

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
