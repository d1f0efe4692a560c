import { useEffect } from 'react';
import { VorloApiError } from '@/core/backend/api';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { ensureHandle } from './ensureHandle';
import { useMe } from './useMe';

const RETRY_MS = 5000;

/**
 * Whoever is signed in and has no public name gets one, as soon as their profile tells so. Without a
 * profile they may have one.
 */
export function useFirstHandle(): void {
  const { data: me, error } = useMe(true);
  const isNameless = me ? !!me.profile && !me.profile.handle : isUnknownUser(error);
  useEffect(() => {
    if (!isNameless) return undefined;
    let timer: number | undefined;
    let isOver = false;
    const give = async () => {
      if (!(await ensureHandle()) && !isOver) timer = sureTimeout(() => void give(), RETRY_MS);
    };
    void give();
    return () => {
      isOver = true;
      clearSure(timer);
    };
  }, [isNameless]);
}

const isUnknownUser = (error: unknown): boolean =>
  error instanceof VorloApiError && error.code === 'NOT_FOUND';
