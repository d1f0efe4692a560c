import { fmtPrice } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';

/** A short volume: 2.5B, 3.0M, 12K. */
export function fmtVol(volume: number | null): string {
  return shortVolume(volume, [1, 1, 0, 0]);
}

/** The same for a card with more room. */
export function fmtVol2(volume: number | null): string {
  return shortVolume(volume, [2, 2, 2, 2]);
}

function shortVolume(volume: number | null, [b, m, k, none]: [number, number, number, number]) {
  if (volume === null || !Number.isFinite(volume)) return '—';
  if (volume >= 1e9) return `${(volume / 1e9).toFixed(b)}B`;
  if (volume >= 1e6) return `${(volume / 1e6).toFixed(m)}M`;
  if (volume >= 1e3) return `${(volume / 1e3).toFixed(k)}K`;
  return volume.toFixed(none);
}

export const fmtSigned = (value: number | null, decimals: number): string =>
  value === null ? '—' : `${value < 0 ? '-' : ''}${fmtPrice(Math.abs(value), decimals)}`;

/**
 * When a bar began, by the device's own clock. A day begins at midnight in UTC, so that its hour
 * belongs to its date.
 *
 * @param time seconds since the epoch
 * @param intraday bars are shorter than a day
 */
export function timeText(time: number, intraday: boolean): string {
  const text = fmtDateTime(time * 1000).slice(0, -':05'.length);
  return intraday ? text.slice('2026-'.length) : text;
}

/** The same for the tag under the crosshair, which has room for a date alone. */
export function holdTagText(time: number, intraday: boolean): string {
  const text = timeText(time, intraday);
  return intraday ? text : text.slice(0, '2026-01-02'.length);
}

/** The same for the card, which never tells the year. */
export function holdCardTime(time: number, intraday: boolean): string {
  const text = holdTagText(time, intraday);
  return intraday ? text : text.slice('2026-'.length);
}
