import { clearSure, sureTimeout } from './sureTimers';

/** Over after its time, or as soon as the signal aborts. Never fails. */
export const sureSleep = (ms: number, signal?: AbortSignal): Promise<void> =>
  new Promise((resolve) => {
    if (signal?.aborted) return resolve();
    const timer = sureTimeout(wake, ms);
    signal?.addEventListener('abort', wake);
    function wake() {
      clearSure(timer);
      signal?.removeEventListener('abort', wake);
      resolve();
    }
  });
