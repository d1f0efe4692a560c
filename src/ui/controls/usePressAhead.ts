import { useEffect, useState } from 'react';
import { useStableCallback } from '../useStableCallback';

/** A touch that lasts so long is no scroll of the list. */
const HELD_MS = 100;

/**
 * Begins what a tap on a row will need before the tap is over. A touch that turns into a scroll
 * begins nothing. The answer is for the row.
 */
export function usePressAhead(begin: () => void) {
  const newest = useStableCallback(begin);
  const [touch] = useState(() => createPressAhead(newest));
  useEffect(() => touch.onTouchEnd, [touch]);
  return touch;
}

export function createPressAhead(begin: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  return {
    onPressIn() {
      cancel();
      timer = setTimeout(begin, HELD_MS);
    },
    onPressOut: cancel,
    // A phone tells the end of a short press late, so that it can be seen.
    onTouchEnd: cancel,
    onTouchCancel: cancel,
  };
}
