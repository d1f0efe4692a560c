import { useEffect, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { useIsAuthenticated } from '../authContext';
import { holdActive, useWithdrawalHold } from './withdrawalHold';

const WAKE_AFTER_END_MS = 50;

/** Until when nothing can be withdrawn; null without a hold, also once it has ended. */
export function useWithdrawalPause(): string | null {
  const until = useWithdrawalHold(useIsAuthenticated());
  const [now, setNow] = useState(() => clock.now());
  const active = holdActive(until, now) ? until : null;
  useEffect(() => {
    if (active === null) return undefined;
    const restMs = Date.parse(active) - clock.now();
    const timer = sureTimeout(() => setNow(clock.now()), restMs + WAKE_AFTER_END_MS);
    return () => clearSure(timer);
  }, [active, now]);
  return active;
}
