import { useCallback, useEffect, useRef, useState } from 'react';
import { finished } from '@/core/attempt';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { useStableCallback } from '../useStableCallback';

/** A pull-to-refresh spinner stops after this at the latest. */
export const LIST_REFRESH_CAP_MS = 8_000;

/** Pull to refresh: one at a time. */
export function useListRefresh(action: () => unknown): {
  refreshing: boolean;
  onRefresh: () => void;
} {
  const [refreshing, setRefreshing] = useState(false);
  /** The cap of the refresh that runs. */
  const cap = useRef<number | null>(null);

  const end = useCallback((ended: number | null) => {
    if (cap.current !== ended) return;
    clearSure(ended);
    cap.current = null;
    setRefreshing(false);
  }, []);

  const onRefresh = useStableCallback(() => {
    if (cap.current !== null) return;
    const run = sureTimeout(() => end(run), LIST_REFRESH_CAP_MS);
    cap.current = run;
    setRefreshing(true);
    void finished(action).then(() => end(run));
  });

  useEffect(() => () => end(cap.current), [end]);
  return { refreshing, onRefresh };
}
