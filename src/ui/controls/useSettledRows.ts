import { useLayoutEffect, useRef } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { useStableCallback } from '../useStableCallback';
import { isSettled, NO_ROWS, withRows, withRowsSeen } from './rowPlaces';

/**
 * For lists whose rows act at a tap. Answers whether a row has stood in its place long enough: a
 * tap before that was meant for the row that stood there.
 */
export function useSettledRows(keys: readonly string[]): (key: string) => boolean {
  const places = useRef(NO_ROWS);
  const scope = keys.join('\n');
  useLayoutEffect(() => {
    // The app may be busy with the change for longer than a place has to settle. Taps wait meanwhile.
    places.current = withRows(places.current, scope ? scope.split('\n') : [], Infinity);
    const timer = sureTimeout(() => {
      places.current = withRowsSeen(places.current, clock.monotonic());
    }, 0);
    return () => clearSure(timer);
  }, [scope]);
  return useStableCallback((key: string) => isSettled(places.current, key, clock.monotonic()));
}
