import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { isFailing } from '@/core/backend/connectivity';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { healthProbe } from './healthProbe';

/** An unreachable backend counts as offline after this long; one that answers badly does at once. */
export const BACKEND_OFFLINE_GRACE_MS = 10_000;

/** Keeps the health probe going while it is bound. */
export function useBackendOnline(): boolean {
  const { status, data, errorUpdatedAt, dataUpdatedAt } = useQuery(healthProbe);
  const [graceIsOver, setGraceIsOver] = useState(false);
  const [forgivenAt, setForgivenAt] = useState(0);

  // A phone that was put away lost its connections: what failed before says nothing now.
  useEffect(() => appState.subscribe(() => setForgivenAt(clock.now())), []);

  const isSilent = isFailing({ status, errorUpdatedAt, dataUpdatedAt });
  const isCounted = isSilent && errorUpdatedAt > forgivenAt;
  useEffect(() => {
    if (!isCounted) return;
    const grace = sureTimeout(() => setGraceIsOver(true), BACKEND_OFFLINE_GRACE_MS);
    return () => {
      clearSure(grace);
      setGraceIsOver(false);
    };
  }, [isCounted]);

  return isSilent ? !graceIsOver : (data ?? true);
}
