import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { localDayStart, type DayOf } from '@/portfolio/periods/localDays';
import { addTo } from './slices';

/** What was paid in, less what was taken out, by the day's start. */
export function transfersPerDay(
  rows: readonly AssetHistoryRow[],
  from: number,
  dayOf: DayOf = localDayStart,
): Map<number, number> {
  const days = new Map<number, number>();
  for (const { kind, time, amount } of rows) {
    if (kind !== 'transfer' || time < from) continue;
    addTo(days, dayOf(time), amount);
  }
  return days;
}
