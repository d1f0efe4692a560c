import { clock } from '@/platform/clock';

/** By dex, "" being the main one. */
const changedAt = new Map<string, number>();

/** The user has just changed their own open orders there: the next check has to ask the venue. */
export function noteOwnOpenOrdersChange(dex: string): void {
  changedAt.set(dex, clock.now());
}

/** Epoch milliseconds; 0 before the first change of this run. */
export const ownOpenOrdersChangedAt = (dex: string): number => changedAt.get(dex) ?? 0;
