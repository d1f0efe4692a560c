import { clock } from '@/platform/clock';

let changedAt = 0;

/** The user has just changed their own open orders: the next check of them has to ask the venue. */
export function noteOwnOpenOrdersChange(): void {
  changedAt = clock.now();
}

/** Epoch milliseconds; 0 before the first change of this run. */
export const ownOpenOrdersChangedAt = (): number => changedAt;
