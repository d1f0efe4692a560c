import { useEffect, useState } from 'react';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { dayEnd, localDayStart } from '@/portfolio/periods/localDays';

const today = () => localDayStart(clock.now());

/** The last local midnight, in epoch milliseconds. The next one draws its owner again. */
export function useDayStart(): number {
  const [dayStartMs, setDayStart] = useState(today);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    function look() {
      clearTimeout(timer);
      const day = today();
      setDayStart(day);
      timer = setTimeout(look, Math.max(1, dayEnd(day) - clock.now()));
    }
    look();
    // A phone that sleeps over midnight runs no timers, and may wake up in another time zone.
    const stopWatching = appState.subscribe((isActive) => {
      if (isActive) look();
    });
    return () => {
      clearTimeout(timer);
      stopWatching();
    };
  }, []);
  return dayStartMs;
}
