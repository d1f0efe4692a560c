import { useEffect, useState } from 'react';
import { attempt } from '@/core/attempt';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { useStableCallback } from '../useStableCallback';
import { STATE_STUCK_AFTER_MS, STATE_STUCK_AFTER_TAP_MS } from './loadPhase';
import { useDelayedFlag } from './useDelayedFlag';

export interface QuietStuckState {
  /** Waiting, but not stuck. */
  waiting: boolean;
  stuck: boolean;
  retrying: boolean;
  /** The same function for the life of the binding. */
  reload: () => void;
}

/** The timing of a load, for a condition that is none: stuck once it has held too long. */
export function useQuietStuck(
  waiting: boolean,
  reload?: () => unknown,
  { afterMs = STATE_STUCK_AFTER_MS }: { afterMs?: number } = {},
): QuietStuckState {
  const hasWaitedLong = useDelayedFlag(waiting, afterMs);
  // A tap counts as retrying for a while. What still waits then is stuck again at once.
  const [tap, setTap] = useState<{ isRetrying: boolean } | null>(null);
  const retrying = tap?.isRetrying ?? false;
  if (tap && !retrying && !waiting) setTap(null);

  useEffect(() => {
    if (!tap?.isRetrying) return;
    const timer = sureTimeout(() => setTap({ isRetrying: false }), STATE_STUCK_AFTER_TAP_MS);
    return () => clearSure(timer);
  }, [tap]);

  const onReload = useStableCallback(() => {
    setTap({ isRetrying: true });
    if (reload) attempt(reload);
  });
  const stuck = waiting && !retrying && (hasWaitedLong || tap !== null);
  return { waiting: waiting && !stuck, stuck, retrying, reload: onReload };
}
