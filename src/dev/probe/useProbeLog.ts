import { useCallback, useState } from 'react';
import { clock } from '@/platform/clock';
import { stamp } from './probeTexts';

/** Lines with the time at which they were told, the oldest first. */
export function useProbeLog() {
  const [lines, setLines] = useState<readonly string[]>([]);
  const log = useCallback((message: string) => {
    const line = `[${stamp(clock.now())}] ${message}`;
    setLines((before) => [...before, line]);
  }, []);
  const clear = useCallback(() => setLines([]), []);
  return { lines, log, clear };
}
