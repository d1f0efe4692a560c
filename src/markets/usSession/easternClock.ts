import { MINUTE_MS } from '@/lib/durations';

const DAYLIGHT_OFFSET = -240;
const STANDARD_OFFSET = -300;

/** What a clock in New York shows. */
export interface EasternClock {
  year: number;
  /** From 0. */
  month0: number;
  day: number;
  /** 0 for Sunday. */
  weekday: number;
  /** Since midnight, with a fraction. */
  minutes: number;
  /** "2026-07-03" */
  key: string;
}

/** The day of the month on which its n-th Sunday falls. */
export function nthSunday(year: number, month0: number, n: number): number {
  const firstWeekday = new Date(Date.UTC(year, month0, 1)).getUTCDay();
  return 1 + ((7 - firstWeekday) % 7) + 7 * (n - 1);
}

/** Minutes from UTC. By rule: a phone's table of time zones may be missing or old. */
export function easternOffsetMinutes(utcMs: number): number {
  const year = new Date(utcMs).getUTCFullYear();
  const begin = Date.UTC(year, 2, nthSunday(year, 2, 2), 7);
  const end = Date.UTC(year, 10, nthSunday(year, 10, 1), 6);
  return utcMs >= begin && utcMs < end ? DAYLIGHT_OFFSET : STANDARD_OFFSET;
}

export function easternClock(utcMs: number): EasternClock {
  const shifted = new Date(utcMs + easternOffsetMinutes(utcMs) * MINUTE_MS);
  const [year, month0, day] = [
    shifted.getUTCFullYear(),
    shifted.getUTCMonth(),
    shifted.getUTCDate(),
  ];
  return {
    year,
    month0,
    day,
    weekday: shifted.getUTCDay(),
    minutes: (shifted.getTime() - Date.UTC(year, month0, day)) / MINUTE_MS,
    key: shifted.toISOString().slice(0, 10),
  };
}

/** The moment of a minute of a day in New York, by the offset of that day's afternoon. */
export function easternWallToUtc(
  year: number,
  month0: number,
  day: number,
  minute: number,
): number {
  const offset = easternOffsetMinutes(Date.UTC(year, month0, day, 17));
  return Date.UTC(year, month0, day) + (minute - offset) * MINUTE_MS;
}
