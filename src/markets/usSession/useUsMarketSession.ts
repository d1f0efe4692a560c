import { useEffect, useState } from 'react';
import { clamp } from '@/lib/clamp';
import { HOUR_MS } from '@/lib/durations';
import { clock } from '@/platform/clock';
import { usMarketSession, type UsMarketSession } from './usMarketSession';

const SOONEST_MS = 1000;
/** Friday's night becomes the weekend at midnight, which the schedule does not announce. */
const LATEST_MS = 6 * HOUR_MS;
/** A timer that fires a moment early would find the old state. */
const PAST_CHANGE_MS = 250;

/** Where the US exchanges stand, told anew when that changes. */
export function useUsMarketSession(now: () => number = clock.now): UsMarketSession {
  const [session, setSession] = useState(() => usMarketSession(now()));
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    function look() {
      const at = now();
      const found = usMarketSession(at);
      setSession(found);
      const wait = clamp(found.nextChangeMs - at, SOONEST_MS, LATEST_MS);
      timer = setTimeout(look, wait + PAST_CHANGE_MS);
    }
    look();
    return () => clearTimeout(timer);
  }, [now]);
  return session;
}
