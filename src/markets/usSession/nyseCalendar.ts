import type { EasternClock } from './easternClock';

/** What becomes of a day: an early one closes at 13:00. */
export type DayRule = 'weekend' | 'closed' | 'early' | 'trading';

/** The exchange's days that are not like others, by their year. */
export const NYSE_CALENDAR: Readonly<Record<number, Readonly<Record<string, DayRule>>>> = {
  2026: {
    '2026-01-01': 'closed',
    '2026-01-19': 'closed',
    '2026-02-16': 'closed',
    '2026-04-03': 'closed',
    '2026-05-25': 'closed',
    '2026-06-19': 'closed',
    '2026-07-03': 'closed',
    '2026-09-07': 'closed',
    '2026-11-26': 'closed',
    '2026-11-27': 'early',
    '2026-12-24': 'early',
    '2026-12-25': 'closed',
  },
  2027: {
    '2027-01-01': 'closed',
    '2027-01-18': 'closed',
    '2027-02-15': 'closed',
    '2027-03-26': 'closed',
    '2027-05-31': 'closed',
    '2027-06-18': 'closed',
    '2027-07-05': 'closed',
    '2027-09-06': 'closed',
    '2027-11-25': 'closed',
    '2027-11-26': 'early',
    '2027-12-24': 'closed',
  },
};

export function dayRule({ weekday, year, key }: EasternClock): DayRule {
  if (weekday === 0 || weekday === 6) return 'weekend';
  return NYSE_CALENDAR[year]?.[key] ?? 'trading';
}
