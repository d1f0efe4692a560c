import { useEffect, useState } from 'react';
import { clock } from '@/platform/clock';

export const RESEND_COOLDOWN_MS = 30_000;

/** The wait between two codes. The clock ticks only while the countdown is on screen. */
export function useResendCooldown(isShown: boolean): { left: number; start: () => void } {
  const [end, setEnd] = useState(0);
  const [now, setNow] = useState(clock.now);
  // Rounded up: it never reads 0 while there is still a wait.
  const left = Math.max(0, Math.ceil((end - now) / 1000));
  const isTicking = isShown && left > 0;

  useEffect(() => {
    if (!isTicking) return;
    const ticks = setInterval(() => setNow(clock.now()), 1000);
    return () => clearInterval(ticks);
  }, [isTicking]);

  const start = () => {
    const startedAt = clock.now();
    setNow(startedAt);
    setEnd(startedAt + RESEND_COOLDOWN_MS);
  };
  return { left, start };
}
