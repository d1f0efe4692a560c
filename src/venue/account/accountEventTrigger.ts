import type { AccountVersion } from '../connection/accountVersion';
import type { TimerId, VenueTime } from '../connection/time';

const ACCOUNT_EVENT_REFETCH_WINDOW_MS = 250;

/**
 * Runs with the first sign of a changed account, then at most once in a window for all further
 * ones. Answers what ends it.
 */
export function onAccountEvents(
  { time, accountVersion }: { time: VenueTime; accountVersion: Pick<AccountVersion, 'subscribe'> },
  run: () => void,
): () => void {
  let windowTimer: TimerId | null = null;
  let isOwed = false;

  function runAndWait() {
    isOwed = false;
    windowTimer = time.timeout(() => {
      windowTimer = null;
      if (isOwed) runAndWait();
    }, ACCOUNT_EVENT_REFETCH_WINDOW_MS);
    run();
  }

  const stopListening = accountVersion.subscribe(() => {
    if (windowTimer === null) runAndWait();
    else isOwed = true;
  });
  return () => {
    stopListening();
    time.clear(windowTimer);
  };
}
