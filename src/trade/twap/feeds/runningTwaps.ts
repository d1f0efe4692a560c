import type { TwapState } from '@/venue/history/twap';
import type { TwapLane } from './twapFeeds';

/** The main dex, and each of the others once. */
export const twapLanes = (dexes: readonly string[]): string[] => [...new Set(['', ...dexes])];

export interface RunningTwaps {
  data: readonly TwapState[];
  /** All dexes have answered, or are not waited for. */
  answered: boolean;
}

export function joinLanes(
  lanes: ReadonlyMap<string, TwapLane>,
  dexes: readonly string[],
): RunningTwaps {
  const wanted = twapLanes(dexes).map((dex) => lanes.get(dex));
  return {
    data: wanted.flatMap((lane) => lane?.running ?? []),
    answered: wanted.every((lane) => lane?.isAnswered || lane?.isSilent),
  };
}
