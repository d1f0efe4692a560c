import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useReducer } from 'react';
import { isHeld } from './screenGate';
import { useScreenHold } from './ScreenHoldProvider';

/**
 * For a query that is read again every so often: behind another screen it rests, and in front again
 * it is brought up to date. Answers its `refetchInterval`.
 */
export function useSeenPolling(client: QueryClient, queryKey: QueryKey, everyMs: number) {
  const gate = useScreenHold();
  // An interval that has ended begins again with the next drawing.
  const [, redraw] = useReducer((drawn: number) => drawn + 1, 0);
  const resume = useEffectEvent(() => {
    redraw();
    void client.refetchQueries({ queryKey, exact: true, stale: true }, { cancelRefetch: false });
  });
  useEffect(() => gate?.subscribe(() => resume()), [gate]);
  return () => (isHeld(gate) ? false : everyMs);
}
