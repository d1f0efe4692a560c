import { setTimersAppActive } from '@/core/timers/sureTimers';
import type { VenueMarket } from './createMarket';

/** After so long an absence a connection is rather replaced than tested. */
const RESUME_SUSPECT_AFTER_MS = 15_000;
const RESUME_SUSPECT_WINDOW_MS = 8000;

/** Follows the app to the background and back. The connections stay open meanwhile. */
export function createAppStateForFeeds({
  connection,
  liveMarks,
  onScreenCoins,
}: VenueMarket): (active: boolean) => void {
  const { time, feedHealth, openResumeWindow, wakeLanes } = connection;
  let leftAt: number | null = null;

  return (active) => {
    setTimersAppActive(active);
    if (!active) {
      leftAt ??= time.now();
      feedHealth.suspend();
      onScreenCoins.suspend();
      return;
    }
    feedHealth.resume();
    time.pump();
    const isSuspect = leftAt !== null && time.now() - leftAt >= RESUME_SUSPECT_AFTER_MS;
    leftAt = null;
    if (isSuspect) openResumeWindow(RESUME_SUSPECT_WINDOW_MS);
    wakeLanes(isSuspect);
    // Marks that aged meanwhile go before anybody reads them.
    liveMarks.publishLiveMarks();
    onScreenCoins.resume();
  };
}
