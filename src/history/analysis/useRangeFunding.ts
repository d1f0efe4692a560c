import { DAY_MS } from '@/lib/durations';
import { FUNDING_SPAN_MS } from '@/portfolio/ledger/fundingHistoryQuery';
import { useFundingHistory, useKnownFunding } from '@/portfolio/ledger/useAssetHistory';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { useOwnWallet } from '../useOwnWallet';
import { fundingSummary } from './sums/fundingSummary';
import { historySource } from './sums/historySource';
import { RANGE_DAYS, type PnlRange } from './sums/pnlRange';

/** Of most accounts a month comes sooner. */
const LONG_MONTH_DELAY_MS = 3000;

/**
 * What positions have cost and brought in the days of a range. Read only for whoever looks at it: no other
 * history is as long.
 * @param from where the range begins, in epoch milliseconds
 */
export function useRangeFunding(range: PnlRange, from: number) {
  const wallet = useOwnWallet();
  const span = range === '7D' ? 'week' : 'month';
  const whole = useFundingHistory(wallet, span);
  const lastWeek = useKnownFunding(wallet, 'week');
  const wait = useLoadPhase(whole, { key: span, delayMs: LONG_MONTH_DELAY_MS });
  // The month of a large account takes minutes. Its last week comes first.
  const isLate = !whole.data && wait.phase !== 'quiet';
  const isWeekAlone = span === 'month' && isLate && lastWeek !== undefined;
  const read = isWeekAlone ? { ...whole, data: lastWeek } : whole;
  const isCut =
    RANGE_DAYS[range] * DAY_MS > FUNDING_SPAN_MS.month &&
    from < whole.dataUpdatedAt - FUNDING_SPAN_MS.month;
  return {
    ...fundingSummary(read.data?.rows ?? []),
    source: historySource(read),
    /** What the sums are of, where it is less than the range. */
    part: isWeekAlone ? ('week' as const) : isCut ? ('month' as const) : null,
    load: useLoadPhase(read, { key: span }),
  };
}
