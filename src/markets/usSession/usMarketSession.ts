import { DAY_MS } from '@/lib/durations';
import { easternClock, easternWallToUtc } from './easternClock';
import { dayRule } from './nyseCalendar';

/** Minutes of the day in New York. */
const PREMARKET_OPENS = 240;
const OPENS = 570;
const CLOSES = 960;
const CLOSES_EARLY = 780;
const AFTER_HOURS_END = 1200;

const DAYS_AHEAD = 14;

export type UsMarketSession = {
  /** The exchange closes at 13:00 today. */
  earlyClose: boolean;
  /** When the schedule brings another state, in milliseconds since the epoch. */
  nextChangeMs: number;
} & (
  | { state: 'premarket' | 'open' | 'afterhours' }
  | { state: 'closed'; reason: 'weekend' | 'holiday' | 'overnight' }
);

/** Where the US stock exchanges stand at a moment. */
export function usMarketSession(utcMs: number): UsMarketSession {
  const today = easternClock(utcMs);
  const { year, month0, day, minutes } = today;
  const rule = dayRule(today);
  const at = (minute: number) => easternWallToUtc(year, month0, day, minute);

  function nextTradingDay(): number {
    // From noon, 24 hours lead to the next date also when the clocks are changed.
    const noon = at(720);
    for (let ahead = 1; ahead <= DAYS_AHEAD; ahead++) {
      const next = easternClock(noon + ahead * DAY_MS);
      if (['trading', 'early'].includes(dayRule(next))) {
        return easternWallToUtc(next.year, next.month0, next.day, PREMARKET_OPENS);
      }
    }
    return utcMs + DAYS_AHEAD * DAY_MS;
  }

  if (rule === 'weekend' || rule === 'closed') {
    const reason = rule === 'weekend' ? 'weekend' : 'holiday';
    return { state: 'closed', reason, earlyClose: false, nextChangeMs: nextTradingDay() };
  }
  const earlyClose = rule === 'early';
  const closes = earlyClose ? CLOSES_EARLY : CLOSES;
  if (minutes < PREMARKET_OPENS) {
    return { state: 'closed', reason: 'overnight', earlyClose, nextChangeMs: at(PREMARKET_OPENS) };
  }
  if (minutes < OPENS) return { state: 'premarket', earlyClose, nextChangeMs: at(OPENS) };
  if (minutes < closes) return { state: 'open', earlyClose, nextChangeMs: at(closes) };
  if (minutes < AFTER_HOURS_END) {
    return { state: 'afterhours', earlyClose, nextChangeMs: at(AFTER_HOURS_END) };
  }
  return { state: 'closed', reason: 'overnight', earlyClose, nextChangeMs: nextTradingDay() };
}
