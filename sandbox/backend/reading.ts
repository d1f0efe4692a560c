import type { Ms } from '@contract/notation';
import type { Call } from '../server/calls';
import type { BackendUser } from './users';

/** The backend looks at the venue this often by itself, and at once when it is told to. */
const READ_EVERY_MS = 10_000;

/** What happened at the venue up to this moment is known to the backend. */
export function horizonOf(user: BackendUser, now: Ms): Ms {
  const known = Math.max(user.readUpTo, now - READ_EVERY_MS);
  return now < user.blindUntil ? Math.min(known, user.blindFrom) : known;
}

/**
 * Told of an order, the backend reads at once. False when a fault lets it know only later; a fault
 * that drops the booking confirms it, and nothing is seen from then on.
 */
export function learnOf(call: Call, order: { timestamp: Ms }): boolean {
  const { world, now } = call;
  const user = call.user();
  const fault = world.faults.take('effect', { names: ['booking'] });
  if (fault) {
    user.blindFrom = order.timestamp - 1;
    user.blindUntil = fault.reply === 'drop' ? Infinity : now + (fault.delayMs ?? 0);
  }
  user.readUpTo = now;
  return now >= user.blindUntil || user.blindUntil === Infinity;
}
