import { createStore } from 'zustand/vanilla';

/**
 * What is known of the end of a TWAP that was asked for here. "checking": the answer was lost, and
 * the venue's lists are about to show what became of it.
 */
export type TwapEnd = 'ending' | 'checking';

/** By TWAP id, which no two users share. One for all screens. */
export const twapEnds = createStore<ReadonlyMap<number, TwapEnd>>(() => new Map());

export function markTwapEnd(twapId: number, end: TwapEnd | null): void {
  const next = new Map(twapEnds.getState());
  if (end) next.set(twapId, end);
  else next.delete(twapId);
  twapEnds.setState(next, true);
}
