import { todayResult, type PeriodResult } from '@/portfolio/periods/periodResult';
import type { AccountMode } from '@/venue/account/mode/accountMode';
import type { PortfolioWindows } from '@/venue/account/portfolio';
import type { TodayProbe } from './createTodayJudge';

export interface VenueToday {
  today: PeriodResult;
  probe: TodayProbe;
}

/** What the venue says of today, and from when on. Null where it has sent nothing of it. */
export function venueToday(
  windows: PortfolioWindows,
  model: AccountMode,
  dayStartMs: number,
): VenueToday | null {
  const today = todayResult(windows, model, dayStartMs, { book: 'account', dayStartMs });
  if (!today) return null;
  const { fromMs, toMs } = today;
  const perps = todayResult(windows, model, dayStartMs, { book: 'perps', dayStartMs });
  const isSameSpan = perps?.book === 'perps' && perps.fromMs === fromMs && perps.toMs === toMs;
  const perpCurve = isSameSpan ? perps.pnl : null;
  return { today, probe: { sampleMs: fromMs, dayStartMs, newestMs: toMs, perpCurve } };
}
