import { MINUTE_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { lastMarginActivityAt } from './marginActivity';

/** How soon margin that has to stay, for open orders perhaps, is looked at again when nothing happens here. */
const AWAITED_LOOK_MS = 5 * MINUTE_MS;

/** When margin was last found that has to stay. */
let awaitedAt = -Infinity;

export const noteAwaitedMargin = (): void => void (awaitedAt = clock.now());

/** What one user's orders wait for keeps nothing of the next one's. */
export const forgetAwaitedMargin = (): void => void (awaitedAt = -Infinity);

export const isReturnDue = (): boolean =>
  lastMarginActivityAt() >= awaitedAt || clock.now() - awaitedAt >= AWAITED_LOOK_MS;
