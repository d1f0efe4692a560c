import { isUsdcToken } from '@/portfolio/fills/feeSplit';
import type { AssetHistory } from '@/portfolio/ledger/mergeAssetHistory';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { localDayStart, type DayOf } from '@/portfolio/periods/localDays';
import { addTo } from './slices';

type Transfer = Pick<AssetHistoryRow, 'kind' | 'time' | 'amount'>;

/** All USDC that came or left. What went from Perps to Spot stands in both lists: it has not left. */
export const usdcTransfers = ({
  rows,
  spotRows,
}: Pick<AssetHistory, 'rows' | 'spotRows'>): Transfer[] => [
  ...rows,
  ...spotRows
    .filter(({ token }) => isUsdcToken(token))
    .map(({ time, amount, fee, feeToken }) => ({
      kind: 'transfer' as const,
      time,
      amount: amount - (isUsdcToken(feeToken) ? (fee ?? 0) : 0),
    })),
];

/** What was paid in, less what was taken out, by the day's start. */
export function transfersPerDay(
  rows: readonly Transfer[],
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
