import { useEffect, useLayoutEffect, useReducer, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { useStableCallback } from '../useStableCallback';
import { HELD_SHEET_MS } from './sheetTimes';

export interface HeldSheetState<Target> {
  /** What the sheet is about, also while it closes. */
  target: Target | null;
  open: boolean;
  closing: boolean;
  /** For the sheet's own `onClosed`. */
  onClosed: () => void;
}

/** Keeps the subject of a sheet while the sheet slides out, so that it does not go blank. */
export function useHeldSheetTarget<Target>(
  current: Target | null | undefined,
  holdMs = HELD_SHEET_MS,
): HeldSheetState<Target> {
  // The compiler would take the held subject for one that never changes.
  'use no memo';
  const [held] = useState(() => hold<Target>());
  const [, redraw] = useReducer((drawn: number) => drawn + 1, 0);
  const open = current !== null && current !== undefined;
  const target = open ? current : held.peek();
  const closing = !open && target !== null;

  useLayoutEffect(() => {
    if (open) held.keep(current);
  });
  const drop = useStableCallback(() => {
    if (open || held.peek() === null) return;
    held.keep(null);
    redraw();
  });
  useEffect(() => {
    if (!closing) return;
    const timer = sureTimeout(drop, holdMs);
    return () => clearSure(timer);
  }, [closing, holdMs, drop]);

  return { target, open, closing, onClosed: drop };
}

/** Not React's state: a subject made anew at each drawing would redraw the sheet for ever. */
function hold<Target>() {
  let subject: Target | null = null;
  return {
    peek: () => subject,
    keep: (next: Target | null) => {
      subject = next;
    },
  };
}
