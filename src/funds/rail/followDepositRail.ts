import { sessionWatch } from '@/core/intentSession';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { fetchDepositRailStatus, type DepositRailStatus } from './fetchDepositRailStatus';
import { setRememberedDepositRailBody } from './rememberedRail';

export const DEPOSIT_RAIL_RECHECK_CAUGHT_UP_MS = 25_000;
/** After any other answer, and after none. */
export const DEPOSIT_RAIL_RECHECK_BEHIND_MS = 5_000;

/**
 * Reads the rail at once and then again and again, until the answered function is called. Rests
 * while the app is out of sight, and reads at once when it comes back.
 */
export function followDepositRail(tell: (status: DepositRailStatus) => void): () => void {
  const isSameUser = sessionWatch();
  let isStopped = false;
  let isReading = false;
  let isAway = false;
  let timer = 0;

  async function read() {
    clearSure(timer);
    if (isReading) return;
    isReading = true;
    const status = await fetchDepositRailStatus();
    isReading = false;
    if (isStopped || !isSameUser()) return;
    setRememberedDepositRailBody(status.body);
    tell(status);
    if (isAway) return;
    timer = sureTimeout(
      () => void read(),
      status.caughtUp ? DEPOSIT_RAIL_RECHECK_CAUGHT_UP_MS : DEPOSIT_RAIL_RECHECK_BEHIND_MS,
    );
  }

  void read();
  const unsubscribe = appState.subscribe((isActive) => {
    isAway = !isActive;
    if (isActive) void read();
    else clearSure(timer);
  });
  return () => {
    isStopped = true;
    clearSure(timer);
    unsubscribe();
  };
}
