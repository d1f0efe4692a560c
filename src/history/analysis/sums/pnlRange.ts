import { DAY_MS } from '@/lib/durations';
import { localDayStart } from '@/portfolio/periods/localDays';
import type { PnlWindow } from '@/portfolio/periods/pnlSeries';

export const PNL_RANGES = ['7D', '1M', '3M', '1Y'] as const;
export type PnlRange = (typeof PNL_RANGES)[number];

export const RANGE_DAYS: Readonly<Record<PnlRange, number>> = {
  '7D': 7,
  '1M': 30,
  '3M': 90,
  '1Y': 365,
};

/** Which of the venue's windows holds a range, and how much of it. */
export function rangeWindow(range: PnlRange): { window: PnlWindow; lastDays?: number } {
  if (range === '7D') return { window: 'week' };
  if (range === '1M') return { window: 'month' };
  return { window: 'allTime', lastDays: RANGE_DAYS[range] };
}

/**
 * Where a range begins of which the venue has recorded no day.
 * @param today the last local midnight
 */
export const rangeStartBefore = (today: number, range: PnlRange): number =>
  // From noon: where clocks have changed, midnight would lead into the day before.
  localDayStart(today + DAY_MS / 2 - RANGE_DAYS[range] * DAY_MS);
