import { afterEach, beforeEach, vi } from 'vitest';
import { resetSureTimersForTest } from '@/core/timers/sureTimers';

export const NOON = Date.UTC(2025, 0, 1, 12);

/** Every test of the file starts at noon, and time passes only when it says so. */
export function stopClock(): void {
  beforeEach(() => {
    vi.useFakeTimers({ now: NOON });
  });
  afterEach(() => {
    // Otherwise what one test left running goes on in the next.
    resetSureTimersForTest();
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
}

/** Lets time pass, with all that is due in it and the promises that follow. */
export const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
