import { useLayoutEffect, useRef } from 'react';
import { clock } from '@/platform/clock';
import { useStableCallback } from '../useStableCallback';
import { isSettled, NO_ROWS, withRows } from './rowPlaces';

/**
 * For lists whose rows act at a tap. Answers whether a row has stood in its place long enough: a
 * tap before that was meant for the row that stood there.
 */
export function useSettledRows(keys: readonly string[]): (key: string) => boolean {
  const places = useRef(NO_ROWS);
  const scope = keys.join('\n');
  useLayoutEffect(() => {
    places.current = withRows(places.current, scope ? scope.split('\n') : [], clock.monotonic());
  }, [scope]);
  return useStableCallback((key: string) => isSettled(places.current, key, clock.monotonic()));
}
