import { useEffect, useEffectEvent } from 'react';
import { isHeld } from './screenGate';
import { useScreenHold } from './ScreenHoldProvider';

/**
 * For a query that is read again every so often: behind another screen it rests, and in front again
 * it starts with a new reading. Answers its `refetchInterval`.
 */
export function useSeenPolling(everyMs: number, refetch: () => unknown): () => number | false {
  const gate = useScreenHold();
  const readAgain = useEffectEvent(refetch);
  useEffect(() => gate?.subscribe(() => void readAgain()), [gate]);
  return () => (isHeld(gate) ? false : everyMs);
}
