import { reportDiag } from '@/core/reports/reports';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { clock } from '@/platform/clock';
import { updateService } from '@/platform/updates';
import type { UpdateService } from '@/platform/updates.types';

/** Between two checks while the app is in front, and the longest wait after failures. */
const OPEN_MS = 1_800_000;
const AFTER_RETURN_MS = 5_000;
const COLD_START_MS = 60_000;
const ANSWER_MS = 600_000;
/** After a first failure; doubled with each that follows. */
const RETRY_MS = 60_000;
/** A check that still runs after this long blocks no other one. */
const STUCK_MS = 600_000;
/** Timers fire early by a little. A retry would fall into its own pause, and wait half an hour. */
const EARLY_MS = 500;

type Reason = 'open' | 'return';

/** Boot step: looks for new versions of the app's code while the app runs. */
export const startOtaWatch = (): void => startUpdateWatch(updateService);

/** For one service, once. Never throws. */
export function startUpdateWatch(service: UpdateService): void {
  if (!service.isEnabled) return;
  const startedAt = clock.now();
  let hasFound = false;
  let lookingSince: number | null = null;
  let answeredAt: number | null = null;
  let failedAt: number | null = null;
  let failures = 0;
  let timer: number | null = null;

  function mayLook(): boolean {
    const { isPending, isBusy, answeredAt: serviceAnsweredAt } = service.state();
    return (
      !hasFound &&
      !isPending &&
      !isBusy &&
      !isWithin(STUCK_MS, lookingSince) &&
      !isWithin(COLD_START_MS, startedAt) &&
      !isWithin(ANSWER_MS, answeredAt) &&
      !isWithin(ANSWER_MS, serviceAnsweredAt) &&
      !isWithin(RETRY_MS, failedAt)
    );
  }

  /** False: it has failed. */
  async function look(reason: Reason): Promise<boolean> {
    const since = clock.now();
    lookingSince = since;
    try {
      const update = (await service.check()) ? await service.fetch() : null;
      if (update && !hasFound) {
        hasFound = true;
        reportDiag('update_found', { to: update.id?.slice(0, 8) ?? 'embedded', after: reason });
      }
      answeredAt = clock.now();
      failedAt = null;
      failures = 0;
      return true;
    } catch {
      failedAt = clock.now();
      failures += 1;
      return false;
    } finally {
      if (lookingSince === since) lookingSince = null;
    }
  }

  function arm(delayMs: number, reason: Reason): void {
    disarm();
    timer = sureTimeout(async () => {
      timer = null;
      arm(OPEN_MS, 'open');
      // In the background no timer is left: the next return sets one.
      if (mayLook() && !(await look(reason)) && timer !== null) {
        arm(Math.min(OPEN_MS, RETRY_MS * 2 ** (failures - 1)), 'open');
      }
    }, delayMs);
  }

  function disarm(): void {
    clearSure(timer);
    timer = null;
  }

  appState.subscribe((active) => (active ? arm(AFTER_RETURN_MS, 'return') : disarm()));
  if (appState.isActive()) arm(OPEN_MS, 'open');
}

function isWithin(windowMs: number, time: number | null): boolean {
  const age = time === null ? -1 : clock.now() - time;
  return age >= 0 && age < windowMs - EARLY_MS;
}
