import { HOUR_MS } from '@/lib/durations';

/** Until the next full hour of universal time, when the venue charges funding. At the hour: all of it. */
export const msToNextBoundary = (now: number): number => HOUR_MS - (now % HOUR_MS);

export function fmtCountdown(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000));
  const parts = [seconds / 3600, (seconds / 60) % 60, seconds % 60];
  return parts.map((part) => String(Math.floor(part)).padStart(2, '0')).join(':');
}
