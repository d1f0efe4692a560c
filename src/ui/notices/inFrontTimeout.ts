import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';

/**
 * For what somebody has to read. Behind another app nobody does: the time starts anew when they are
 * back. Answers what ends it.
 */
export function inFrontTimeout(run: () => void, ms: number): () => void {
  let timer = 0;
  const follow = (isInFront: boolean) => {
    clearSure(timer);
    if (isInFront) timer = sureTimeout(expire, ms);
  };
  const endAppState = appState.subscribe(follow);
  const end = () => {
    endAppState();
    clearSure(timer);
  };
  function expire() {
    end();
    run();
  }
  follow(appState.isActive());
  return end;
}
