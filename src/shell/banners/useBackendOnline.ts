import { useQuery } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { isFailing } from '@/core/backend/connectivity';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { healthProbe } from './healthProbe';

/** An unreachable backend counts as offline after this long; one that answers badly does at once. */
export const BACKEND_OFFLINE_GRACE_MS = 10_000;

/** Keeps the health probe going while it is bound. */
export function useBackendOnline(): boolean {
  const { status, data, errorUpdateCount } = useQuery(healthProbe);
  const [graceIsOver, setGraceIsOver] = useState(false);
  const [forgiven, setForgiven] = useState(0);

  // A phone that was put away lost its connections: what failed before says nothing now.
  const forgive = useEffectEvent(() => setForgiven(errorUpdateCount));
  useEffect(() => appState.subscribe(() => forgive()), []);

  const isSilent = isFailing({ status, data, errorUpdateCount });
  const isCounted = isSilent && errorUpdateCount > forgiven;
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
