import { appState } from '@/platform/appState';
import { clearSure, sureTimeout } from '../timers/sureTimers';
import { onBackendBack } from './backendBack';

export interface Retry {
  /** It has failed: it is tried again after a pause, twice as long with each failure in a row. */
  failed(): void;
  /** It has worked, or nobody wants it any more. */
  end(): void;
}

interface RetryPauses {
  firstMs?: number;
  longestMs: number;
}

/**
 * Tries again what has failed and is in no cache. In the background it waits. It does not wait for
 * its pause once the app is back in front, or the backend answers again.
 */
export function createRetry(again: () => void, { firstMs = 4000, longestMs }: RetryPauses): Retry {
  let failures = 0;
  let stopWaiting: (() => void) | null = null;

  function tryAgain() {
    if (!stopWaiting || !appState.isActive()) return;
    stopWaiting();
    again();
  }

  return {
    failed() {
      stopWaiting?.();
      const timer = sureTimeout(tryAgain, Math.min(longestMs, firstMs * 2 ** failures));
      failures += 1;
      const endings = [appState.subscribe(tryAgain), onBackendBack(tryAgain)];
      stopWaiting = () => {
        clearSure(timer);
        endings.forEach((end) => end());
        stopWaiting = null;
      };
    },
    end() {
      stopWaiting?.();
      failures = 0;
    },
  };
}
