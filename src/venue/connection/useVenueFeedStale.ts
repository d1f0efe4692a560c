import { useEffect, useState } from 'react';
import { appState } from '@/platform/appState';
import { connection } from './connection';

const CHECK_EVERY_MS = 3000;

/** True while prices are followed and none has come for 15 seconds. */
export function useVenueFeedStale(): boolean {
  const [isStale, setStale] = useState(false);
  useEffect(() => {
    const { time, feedHealth } = connection;
    const check = () => setStale(feedHealth.isStale());
    check();
    const timer = time.interval(check, CHECK_EVERY_MS);
    const endAppState = appState.subscribe((active) => active && setStale(false));
    return () => {
      time.clear(timer);
      endAppState();
    };
  }, []);
  return isStale;
}
