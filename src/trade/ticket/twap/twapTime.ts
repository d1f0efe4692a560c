import { TWAP_MIN_MINUTES } from '@/signing/actions/twapActions';

/** Seven days. */
export const TWAP_MAX_MINUTES = 10_080;
export const TWAP_PRESETS_MINUTES = [30, 60, 360, 720] as const;
/** The last entry of each wheel; all begin at 0. */
export const TWAP_WHEEL_MAX: SplitTime = { days: 7, hours: 23, minutes: 59 };

const HOUR = 60;
const DAY = 24 * HOUR;

export interface SplitTime {
  days: number;
  hours: number;
  minutes: number;
}

export type TwapTimeRead = { state: 'empty' } | { state: 'valid' | 'invalid'; minutes: number };

export function splitTwapMinutes(total: number): SplitTime {
  const whole = Number.isFinite(total) && total > 0 ? Math.floor(total) : 0;
  return {
    days: Math.floor(whole / DAY),
    hours: Math.floor((whole % DAY) / HOUR),
    minutes: whole % HOUR,
  };
}

export const joinTwapMinutes = ({ days, hours, minutes }: SplitTime): number =>
  days * DAY + hours * HOUR + minutes;

export const twapTimeInBand = (minutes: number | null | undefined): minutes is number =>
  Number.isInteger(minutes) && minutes! >= TWAP_MIN_MINUTES && minutes! <= TWAP_MAX_MINUTES;

export function readTwapTime(minutes: number | null | undefined): TwapTimeRead {
  if (minutes == null || !Number.isFinite(minutes)) return { state: 'empty' };
  return { state: twapTimeInBand(minutes) ? 'valid' : 'invalid', minutes };
}

/** How a language writes a count of each unit. */
export type DurationUnits = Record<'day' | 'hour' | 'min', (count: number) => string>;

export const TWAP_DURATION_UNITS_EN: DurationUnits = {
  day: (count) => `${count} d`,
  hour: (count) => `${count} h`,
  min: (count) => `${count} min`,
};

export function formatTwapDuration(total: number, units = TWAP_DURATION_UNITS_EN): string {
  const { days, hours, minutes } = splitTwapMinutes(total);
  const parts = [days > 0 && units.day(days), hours > 0 && units.hour(hours)].filter(Boolean);
  if (minutes > 0 || parts.length === 0) parts.push(units.min(minutes));
  return parts.join(' ');
}

/** As short as a button needs it: 30m, 6h, 1d. */
export function formatTwapPreset(minutes: number): string {
  if (minutes > 0 && minutes % DAY === 0) return `${minutes / DAY}d`;
  if (minutes > 0 && minutes % HOUR === 0) return `${minutes / HOUR}h`;
  return `${Math.max(0, Math.floor(minutes))}m`;
}
