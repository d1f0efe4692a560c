import { clearSure, pumpTimers, sureInterval, sureTimeout } from '@/core/timers/sureTimers';

export type TimerId = number;

/** The clock and the timers that the venue's live objects run by; tests and the bench step their own. */
export interface VenueTime {
  /** Milliseconds since the epoch. */
  now(): number;
  timeout(run: () => void, delayMs: number): TimerId;
  interval(run: () => void, periodMs: number): TimerId;
  clear(timer: TimerId | null): void;
  /** Runs what is overdue because the platform did not fire it. */
  pump(): void;
}

export const sureTime: VenueTime = {
  now: () => Date.now(),
  timeout: sureTimeout,
  interval: sureInterval,
  clear: clearSure,
  pump: pumpTimers,
};
