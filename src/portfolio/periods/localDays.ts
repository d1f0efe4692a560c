import { DAY_MS } from '@/lib/durations';

/** Gives the start of the day in which a moment lies; all in epoch milliseconds. */
export type DayOf = (ms: number) => number;

/** By the device's time zone. */
export function localDayStart(ms: number): number {
  const day = new Date(ms);
  day.setHours(0, 0, 0, 0);
  return day.getTime();
}

export const utcDayStart = (ms: number): number => Math.floor(ms / DAY_MS) * DAY_MS;

/** The next midnight. Where clocks change a day has 23 or 25 hours: 36 always lead into the next. */
export const dayEnd = (dayMs: number, dayOf: DayOf = localDayStart): number =>
  dayOf(dayMs + 1.5 * DAY_MS);
