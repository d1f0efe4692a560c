import { useEffect, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';

/** True once the flag has stayed true for that time, false as soon as the flag is. */
export function useDelayedFlag(flag: boolean, ms: number): boolean {
  const [wait, setWait] = useState({ flag, ms, isOver: false });
  if (wait.flag !== flag || wait.ms !== ms) setWait({ flag, ms, isOver: false });

  useEffect(() => {
    if (!flag || ms <= 0) return;
    const timer = sureTimeout(() => setWait({ flag, ms, isOver: true }), ms);
    return () => clearSure(timer);
  }, [flag, ms]);

  return flag && (ms <= 0 || wait.isOver);
}
